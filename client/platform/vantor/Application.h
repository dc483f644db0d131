#pragma once
#include "common/events/Event.h"
#include "common/tasks/Task.h"
#include <filesystem>
#include <memory>
#include <string_view>

namespace Korvane::Client::Vantor {
using namespace Common;
class Analytics;

/// State shared by the platform's services during one run of the app.
class Application {
public:
    static Application& Get();

    /// The names form the path of the platform's data folder. Later calls have no effect.
    void Initialize(const std::string& publisherName, const std::string& productName);
    const std::filesystem::path& folder() const { return _folder; }

    /// While the app is suspended, requests go on but their results are held back.
    void Suspend();
    void Activate();
    /// Done unless the app is suspended.
    Task<> WhenActive() const;
    Common::Event<> Activated;

    /// The platform's internal log.
    void Log(std::string_view tag, std::string_view message) const;
    void DisableInternalLogger() { _loggingEnabled = false; }

    std::weak_ptr<Vantor::Analytics*> analytics; // the active instance

private:
    std::filesystem::path _folder;
    std::optional<Completion<>> _suspension; // completed by `Activate`
    bool _loggingEnabled = true;
};

} // namespace Korvane::Client::Vantor
