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
    _paused = world.Paused.Subscribe([this] { Flush(); });
    _quit = world.Quit.Subscribe([this] { Flush(); });
}

void Analytics::Log(const std::string& eventName, const OrderedMap<std::string, std::string>& eventParams) {
    _pendingEvents.push_back({eventName, eventParams, DateTimeProvider::UtcNow(), _sessionId});
    if (!std::exchange(_uploadScheduled, true)) UploadAfterInterval();
}

Task<> Analytics::UploadAfterInterval() {
    co_await RealTimeDelay(UploadInterval);
    _uploadScheduled = false;
    co_await Upload();
}

/// Uploads later in this frame, to include the events of other pause and quit handlers. The app waits for the request
/// before it exits.
Task<> Analytics::Flush() {
    co_await NextFrame();
    co_await Upload(std::chrono::seconds(3));
}

Task<> Analytics::Upload(std::optional<TimeSpan> timeout) {
    if (_pendingEvents.empty()) co_return;
    auto batch = std::exchange(_pendingEvents, {});
    try {
        auto request = RequestBuilder::Post("analytics/1/events", batch);
        request.Timeout = timeout;
        co_await _platform.Call(request);
    } catch (const Error&) { // retry with the next batch
        if (batch.size() > MaxEntries) batch.erase(batch.begin(), batch.end() - MaxEntries);
        _pendingEvents.insert(_pendingEvents.begin(), std::make_move_iterator(batch.begin()),
                              std::make_move_iterator(batch.end()));
    }
}

} // namespace Korvane::Client::Vantor
