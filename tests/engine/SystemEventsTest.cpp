#include "engine/input/SystemEvents.h"
#include "engine/input/Input.h"
#include "tests/engine/WorldTest.h"
#include <SDL2/SDL.h>
#include <SDL2/SDL_syswm.h>
#include <gmock/gmock.h>

namespace Engine {
using namespace testing;

struct SystemEventsTest : WorldTest {
    SystemEventsTest() { SDL_InitSubSystem(SDL_INIT_EVENTS); }
    ~SystemEventsTest() override { SDL_QuitSubSystem(SDL_INIT_EVENTS); }

    void Send(SDL_Event event) {
        SDL_PushEvent(&event);
        PollSystemEvents(world);
    }
};

TEST_F(SystemEventsTest, HeldKeyRepeatsOnlyWhereTextIsEdited) {
    for (const auto& [key, times] : {std::pair(Key::Escape, 1), {Key::Backspace, 3}}) {
        for (const Uint8 repeat : {0, 1, 1})
            Send({.key = {.type = SDL_KEYDOWN, .state = SDL_PRESSED, .repeat = repeat, .keysym = {.sym = int(key)}}});
        Input::Get().Advance();
        EXPECT_THAT(Input::Get().keys, AllOf(SizeIs(times), Each(key)));
    }
}

TEST_F(SystemEventsTest, PressIsAsLongAsTheWindowSystemSays) {
    const auto send = [&](int original, Time time, SDL_Event event) {
        SDL_SysWMmsg message{.subsystem = SDL_SYSWM_X11};
        message.msg.x11.event = {.xbutton = {.type = original, .time = time}};
        Send({.syswm = {.type = SDL_SYSWMEVENT, .msg = &message}});
        Send(event);
    };
    for (const Time time : {1000, 5000})
        send(MotionNotify, time, {.motion = {.type = SDL_MOUSEMOTION}}); // late, in time
    // Both wait for a slow frame.
    send(ButtonPress, 2000, {.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT}});
    Input::Get().Advance();
    const double pressed = Input::Get().touches.at(0).time;
    EXPECT_NEAR(Input::Now() - pressed, 3, 0.5);
    send(ButtonRelease, 3000, {.button = {.type = SDL_MOUSEBUTTONUP, .button = SDL_BUTTON_LEFT}});
    Input::Get().Advance();
    EXPECT_NEAR(Input::Get().touches.at(0).time - pressed, 1, 0.5);
}

TEST_F(SystemEventsTest, FingersEndWhenTheSystemTakesThem) {
    auto& input = Input::Get();
    const SDL_Event ends[] = {{.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_FOCUS_LOST}},
                              {.tfinger = {.type = SDL_FINGERMOTION + 1, .fingerId = Input::MouseFinger}}};
    for (const auto& end : ends)
        for (const bool isDelivered : {true, false}) {
            Send({.tfinger = {.type = SDL_FINGERDOWN, .fingerId = Input::MouseFinger}});
            if (isDelivered) input.Advance();
            Send(end);
            input.Advance();
            EXPECT_FALSE(input.mouse.held) << "the number is a finger's, too";
            if (!isDelivered) input.Advance();
            EXPECT_EQ(input.touches.at(0).phase, Touch::Phase::Canceled);
            input.Advance();
            EXPECT_THAT(input.touches, IsEmpty());
        }
}

TEST_F(SystemEventsTest, CompositionCountsAsTypedOnceTheFocusIsLost) {
    auto& input = Input::Get();
    input.ReportEditing();
    input.ReportComposition("수");
    Send({.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_FOCUS_LOST}});
    // Some input methods finish it, others drop it. SDL 2 on top of SDL 3 takes no texts from outside.
    SDL_version version;
    SDL_GetVersion(&version);
    constexpr int FirstPatchOnTopOfSdl3 = 50;
    if (version.patch < FirstPatchOnTopOfSdl3) Send({.text = {.type = SDL_TEXTINPUT, .text = "수"}});
    input.Advance();
    EXPECT_EQ(input.typedText, "수");
}

TEST_F(SystemEventsTest, OnlyAMinimizedWindowIsReturnedTo) {
    std::string received;
    const Subscription watching[] = {world.Paused.Subscribe([&] { received += "paused "; }),
                                     world.Resumed.Subscribe([&] { received += "resumed "; })};
    const auto change = [&](Uint8 event) {
        Send({.window = {.type = SDL_WINDOWEVENT, .event = event}});
        return std::exchange(received, "");
    };
    EXPECT_EQ(change(SDL_WINDOWEVENT_MAXIMIZED), "");
    EXPECT_EQ(change(SDL_WINDOWEVENT_RESTORED), "");
    for (const auto returned : {SDL_WINDOWEVENT_RESTORED, SDL_WINDOWEVENT_MAXIMIZED}) {
        EXPECT_EQ(change(SDL_WINDOWEVENT_MINIMIZED), "paused ");
        EXPECT_EQ(change(returned), "resumed ");
    }
}

} // namespace Engine
