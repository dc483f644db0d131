#pragma once
#include "client/platform/adapters/IVantorAnalyticsAdapter.h"
#include "common/events/Event.h"
#include "common/json/Describe.h"
#include "common/numbers/DateTime.h"
#include "common/tasks/Task.h"

namespace Korvane::Client::Vantor {
class PlatformClient;

/// Uploads events to the platform in batches. Only one instance may exist at a time.
class Analytics : public IVantorAnalyticsAdapter, public CoroutineOwner {
public:
    explicit Analytics(PlatformClient& platform);

    void Log(const std::string& eventName, const OrderedMap<std::string, std::string>& eventParams) override;

private:
    struct Entry {
        std::string Name;
        OrderedMap<std::string, std::string> Parameters;
        DateTime Time;
        std::string SessionId;
        BOOST_DESCRIBE_CLASS(Entry, (), (Name, Parameters, Time, SessionId), (), ())
    };
    Task<> UploadAfterInterval();
    Task<> Flush();
    Task<> Upload(std::optional<TimeSpan> timeout = {});

    PlatformClient& _platform;
    const std::string _sessionId; // persists across runs
    std::vector<Entry> _pendingEvents;
    bool _uploadScheduled = false;
    Subscription _paused, _quit;
    const std::shared_ptr<Analytics*> _self = std::make_shared<Analytics*>(this);
};

} // namespace Korvane::Client::Vantor
