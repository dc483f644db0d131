#pragma once
#include "client/platform/adapters/IVantorAnalyticsAdapter.h"
#include "common/events/Event.h"
#include "common/json/Describe.h"
#include "common/numbers/DateTime.h"
#include "common/tasks/Task.h"

namespace Korvane::Client::Vantor {
class PlatformClient;

/// Gathers events and sends them to the platform a few at a time. One of these runs at a time.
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
    Task<> UploadSoon();
    Task<> UploadBeforeTheEnd();
    Task<> Upload(std::optional<TimeSpan> timeout = {});

    PlatformClient& _platform;
    const std::string _sessionId; // the same in every run
    std::vector<Entry> _log;
    bool _waiting = false;
    Subscription _paused, _quit;
    const std::shared_ptr<Analytics*> _self = std::make_shared<Analytics*>(this);
};

} // namespace Korvane::Client::Vantor
