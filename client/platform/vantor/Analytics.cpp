#include "client/platform/vantor/Analytics.h"
#include "client/platform/vantor/Application.h"
#include "client/platform/vantor/PlatformClient.h"
#include "common/tasks/Clock.h"
#include "common/tasks/Waits.h"
#include "engine/device/Preferences.h"
#include "engine/frame/World.h"

namespace Korvane::Client::Vantor {

static constexpr TimeSpan UploadInterval = std::chrono::seconds(10);
static constexpr std::size_t MaxEntries = 1000; // the oldest are dropped while there is no connection

static std::string SessionId() {
    static constexpr const char* key = "Analytics::Impl.session_id";
    if (!Engine::Preferences::Has(key)) Engine::Preferences::Set(key, Guid::New().ToString());
    return Engine::Preferences::Text(key);
}

Analytics::Analytics(PlatformClient& platform) : _platform(platform), _sessionId(SessionId()) {
    auto& running = Application::Get().analytics;
    if (!running.expired())
        throw InvalidOperationException("Running multiple Vantor.Analytics instances is not allowed. Dispose() the "
                                        "previous one first!");
    running = _self;
    auto& world = Engine::World::Get();
    _paused = world.Paused.Subscribe([this] { UploadBeforeTheEnd(); });
    _quit = world.Quit.Subscribe([this] { UploadBeforeTheEnd(); });
}

void Analytics::Log(const std::string& eventName, const OrderedMap<std::string, std::string>& eventParams) {
    _log.push_back({eventName, eventParams, DateTimeProvider::UtcNow(), _sessionId});
    if (!std::exchange(_waiting, true)) UploadSoon();
}

Task<> Analytics::UploadSoon() {
    co_await Delay(UploadInterval);
    _waiting = false;
    co_await Upload();
}

/// In this frame still, with what others have to say of the end. The app waits for the request before it is gone.
Task<> Analytics::UploadBeforeTheEnd() {
    co_await NextFrame();
    co_await Upload(std::chrono::seconds(3));
}

Task<> Analytics::Upload(std::optional<TimeSpan> timeout) {
    if (_log.empty()) co_return;
    auto batch = std::exchange(_log, {});
    try {
        auto request = RequestBuilder::Post("analytics/1/events", batch);
        request.Timeout = timeout;
        co_await _platform.SendAsync(request);
    } catch (const Error&) { // once more, with the next ones
        if (batch.size() > MaxEntries) batch.erase(batch.begin(), batch.end() - MaxEntries);
        _log.insert(_log.begin(), std::make_move_iterator(batch.begin()), std::make_move_iterator(batch.end()));
    }
}

} // namespace Korvane::Client::Vantor
