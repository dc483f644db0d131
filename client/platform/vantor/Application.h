#pragma once
#include <filesystem>
#include <memory>
#include <string_view>

namespace Korvane::Client::Vantor {
class Analytics;

/// What the services of the platform's library share, for one run of the app.
class Application {
public:
    static Application& Get();

    /// The names are those of the folder in which the library keeps its files. Later calls change nothing.
    void Initialize(const std::string& publisherName, const std::string& productName);
    bool initialized() const { return !_folder.empty(); }
    const std::filesystem::path& folder() const { return _folder; }

    /// The library's own log.
    void Log(std::string_view tag, std::string_view message) const;
    void DisableInternalLogger() { _logs = false; }

    std::weak_ptr<Vantor::Analytics*> analytics; // the one that runs

private:
    std::filesystem::path _folder;
    bool _logs = true;
};

} // namespace Korvane::Client::Vantor
