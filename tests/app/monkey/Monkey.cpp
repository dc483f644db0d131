#include "tests/app/monkey/Monkey.h"
#include "client/foundation/screens/IUiService.h"
#include "client/services/tutorial/FtueService.h"
#include "client/start/Bootstrapper.h"
#include "common/tasks/MainQueue.h"
#include "engine/input/Pointer.h"
#include "engine/render/Screen.h"
#include <fmt/ranges.h>
#include <ranges>
#include <thread>

namespace Korvane::Client {
using namespace std::chrono_literals;
using Phase = Touch::Phase;
using Network = GatewayProxy::Mode;

static constexpr int SecondFinger = 1, ThirdFinger = 2;

/// The handler's centre, unless that is off the screen or covered.
static std::optional<vec2> ReachableCenter(PointerHandler& handler) {
    const vec2 pixel = Player::ScreenCenter(handler.object());
    if (!Rect{{0, 0}, Screen::Get().size()}.Contains(pixel)) return {};
    const auto hit = HitTest(pixel).object;
    return hit && hit->IsInSubtreeOf(handler.object()) ? std::optional(pixel) : std::nullopt;
}

static bool IsHubUsable() {
    const auto top = GetService<IUiService>().Current();
    return top && top->Blueprint().Id == UiId::MainScreen && !GetService<FtueService>().IsCurrentBehaviourRunning() &&
           std::ranges::any_of(top->object().GetAllInChildren<PointerHandler>(),
                               [](const auto& handler) { return ReachableCenter(*handler).has_value(); });
}

void Monkey::Act() {
    static constexpr std::pair<void (Monkey::*)(), int> Shares[] = {{&Monkey::Tap, 52},
                                                                    {&Monkey::DoubleTap, 12},
                                                                    {&Monkey::TapTwoAtOnce, 5},
                                                                    {&Monkey::LongPress, 3},
                                                                    {&Monkey::Drag, 10},
                                                                    {&Monkey::GoBack, 5},
                                                                    {&Monkey::Type, 1},
                                                                    {&Monkey::Pause, 2},
                                                                    {&Monkey::Idle, 4},
                                                                    {&Monkey::Resize, 2},
                                                                    {&Monkey::PressOrLiftSecondFinger, 4}};
    if (Chance(0.15)) ChangeNetwork();
    const auto weights = std::views::values(Shares);
    const auto input = Shares[std::discrete_distribution(weights.begin(), weights.end())(_random)].first;
    (this->*input)();
    Wait(OneOf({0., 0., 0.1, 0.2, 0.4, 0.7}));
}

void Monkey::Stop() {
    _network.SetMode(Network::Normal);
    if (_secondFinger) PressOrLiftSecondFinger();
    Wait(2);
}

bool Monkey::FindWayToHub() {
    for (int attempt = 0; attempt < 2000 && !IsHubUsable(); ++attempt) {
        (this->*OneOf({&Monkey::GoBack, &Monkey::GoBack, &Monkey::Tap, &Monkey::Tap, &Monkey::Drag}))();
        Wait(0.6);
    }
    return IsHubUsable();
}

std::string Monkey::RecentInputs() const { return fmt::format("The last inputs:\n{}", fmt::join(_inputs, "\n")); }

// ---- inputs

void Monkey::Tap() {
    Record("tap");
    TapAt(ChoosePixel());
}

void Monkey::DoubleTap() {
    Record("double tap");
    const vec2 pixel = ChoosePixel();
    TapAt(pixel);
    Wait(OneOf({0., 0.05, 0.15}));
    TapAt(pixel);
}

void Monkey::TapTwoAtOnce() {
    Record("tap two at once");
    const vec2 first = ChoosePixel();
    const vec2 second = ChoosePixel();
    for (const auto phase : {Phase::Began, Phase::Ended}) {
        Input::Get().Report({ThirdFinger, phase, second});
        Touch(phase, first);
    }
}

void Monkey::LongPress() {
    Record("long press");
    TapAt(ChoosePixel(), 0.8);
}

void Monkey::Drag() {
    Record("drag");
    const vec2 from = ChoosePixel();
    const vec2 to = ChoosePixel();
    Touch(Phase::Began, from);
    for (const float part : {0.3f, 0.7f, 1.f}) Touch(Phase::Moved, glm::mix(from, to, part));
    if (Chance(0.1)) GoBack();
    Touch(Chance(0.1) ? Phase::Canceled : Phase::Ended, to);
}

/// It stays down during the inputs in between.
void Monkey::PressOrLiftSecondFinger() {
    Record(_secondFinger ? "lift the second finger" : "press the second finger");
    if (_secondFinger)
        Input::Get().Report({SecondFinger, Phase::Ended, *std::exchange(_secondFinger, {})});
    else
        Input::Get().Report({SecondFinger, Phase::Began, _secondFinger.emplace(ChoosePixel())});
    Frame();
}

void Monkey::GoBack() {
    Record("back");
    Input::Get().Report(Key::Escape);
    Frame();
}

void Monkey::Type() {
    Record("type");
    Input::Get().ReportText(OneOf({"a", " ", "Größe ☃", "<b>{0}%s", "a name that is much too long"}));
    Input::Get().Report(OneOf({Key::Backspace, Key::Enter}));
    Frame();
}

void Monkey::Pause() {
    // A request that is on its way at midnight may rightly be refused.
    const bool isWaiting = _network.mode() == Network::HoldsReplies;
    const auto span = isWaiting ? 1s : OneOf<std::chrono::seconds>({1s, 1min, 20min, 3h, 25h, 24h * 9});
    Record(fmt::format("pause for {} s", span.count()));
    if (!isWaiting) Wait(1.5); // for the replies to all queued requests
    _app.world.Paused();
    _app.clock.Advance(span);
    _app.world.Resumed();
    Frame();
}

void Monkey::Resize() {
    const auto size = OneOf<vec2>({{1920, 1080}, {1280, 720}, {1024, 768}, {2520, 1080}, {600, 900}, {320, 180}});
    Record(fmt::format("resize to {} x {}", size.x, size.y));
    Screen::Get().SetSize(size);
    Frame();
}

void Monkey::Idle() {
    Record("idle");
    Wait(Between(1, 4));
}

/// An outage ends the session at the next request, so it is rare. That of a start is tested elsewhere.
void Monkey::ChangeNetwork() {
    auto mode = Network::Normal;
    if (_network.mode() == Network::Normal && Chance(0.6)) mode = Network::HoldsReplies;
    if (Bootstrapper::IsStarted() && Chance(0.02)) mode = OneOf({Network::LosesRequests, Network::LosesReplies});
    static constexpr const char* Names[] = {"is sound", "holds replies", "loses requests", "loses replies"};
    Record(std::string("the network ") + Names[int(mode)]);
    _network.SetMode(mode);
}

// ---- fingers and frames. The fixture's own would wait for the replies that are held.

void Monkey::TapAt(vec2 pixel, double seconds) {
    Touch(Phase::Began, pixel);
    Wait(seconds);
    Touch(Phase::Ended, pixel);
}

void Monkey::Touch(Phase phase, vec2 pixel) {
    Input::Get().Report({0, phase, pixel});
    Frame();
}

void Monkey::Frame(double seconds) {
    if (_network.mode() == Network::HoldsReplies)
        std::this_thread::yield();
    else
        MainQueue::Current().WaitForWorkers();
    _app.clock.Advance(std::chrono::duration_cast<TimeSpan>(std::chrono::duration<double>(seconds)));
    _app.world.Frame(seconds);
}

/// In long frames, as on a slow device: that also saves time.
void Monkey::Wait(double seconds) {
    for (; seconds > 0.001; seconds -= 0.15) Frame(std::min(seconds, 0.15));
}

vec2 Monkey::ChoosePixel() {
    auto handlers = Chance(0.9) ? _app.world.FindAll<PointerHandler>(false) : std::vector<Ref<PointerHandler>>();
    std::ranges::shuffle(handlers, _random);
    for (const auto& handler : handlers)
        if (const auto pixel = ReachableCenter(*handler)) return _inputs.back() += " " + handler->object().name, *pixel;
    const vec2 fraction{Between(0, 1), Between(0, 1)};
    return fraction * Screen::Get().size();
}

void Monkey::Record(const std::string& input) {
    const auto top = GetService<IUiService>().Current();
    _inputs.push_back(
        fmt::format("{:8.2f} {}: {}", _app.world.realTime, top ? NameOf(top->Blueprint().Id) : "", input));
    if (_inputs.size() > 25) _inputs.pop_front();
}

} // namespace Korvane::Client
