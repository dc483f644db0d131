#include "client/foundation/input/CharacterInputEventHandler.h"
#include "tests/client/foundation/Screens.h"

namespace Korvane::Client {
using testing::ElementsAre, testing::IsEmpty;
using Phase = Touch::Phase;

struct Fingers : Screens {
    std::vector<Subscription> listening;
    void Follow(IInputHandler& input) {
        const auto note = [this](const char* sign) {
            return [this, sign](const Engine::Touch& touch) { diary.push_back(sign + std::to_string(touch.finger)); };
        };
        listening.push_back(input.OnTouchAdd.Subscribe(note("+")));
        listening.push_back(input.OnTouchRemove.Subscribe(note("-")));
    }
};

TEST_F(Fingers, AreFollowedUnlessAScreenOrAFailureForbidsIt) {
    auto& input = container.Get<IInputHandler>();
    Follow(input);
    Touch(Phase::Began, {500, 500}, 2);
    Touch(Phase::Began, {900, 500}, 1);
    Touch(Phase::Moved, {800, 500}, 1);
    EXPECT_THAT(Take(), ElementsAre("+2", "+1"));
    EXPECT_EQ(input.CurrentTouches[1].position, vec2(800, 500));
    {
        const UiBaseDisplay waiting(UiId::SpinnerOverlay);
        Touch(Phase::Ended, {500, 500}, 2);
        Frame();
        EXPECT_THAT(Take(), IsEmpty());
    }
    Frame();
    EXPECT_THAT(Take(), ElementsAre("-2"));
    EXPECT_EQ(input.CurrentTouches.size(), 1);

    Write("scenes/Empty", "{}");
    container.Get<ISceneService>().LoadScene("Empty");
    EXPECT_THAT(input.CurrentTouches, IsEmpty());

    signals.Fire(Gateway::HttpClientErrorSignal{});
    Wait(0.1);
    Touch(Phase::Began, {500, 500}, 3);
    EXPECT_THAT(Take(), IsEmpty());
}

TEST_F(Fingers, TheMouseCanZoomToo) {
    EditorInputHandler input(signals, ui());
    Follow(input);
    const auto tick = world.Ticked.Subscribe([&] { input.Tick(); });
    auto& position = Input::Get().mouse.position;
    Input::Get().control = true;
    position = {500, 500};
    Touch(Phase::Began, position, Input::Mouse);
    position = {600, 520};
    Touch(Phase::Moved, position, Input::Mouse);
    EXPECT_THAT(Take(), ElementsAre("+100", "+200"));
    EXPECT_EQ(input.CurrentTouches[0].position, vec2(600, 520));
    EXPECT_EQ(input.CurrentTouches[1].position, vec2(400, 480));
    Touch(Phase::Ended, position, Input::Mouse);
    EXPECT_THAT(Take(), ElementsAre("-100"));
    Input::Get().control = false;
    Frame();
    EXPECT_THAT(Take(), ElementsAre("-200"));
}

TEST_F(Fingers, AHeroIsTappedOrHeld) {
    auto& hero = SceneObject::Make("Hero").Add<CharacterInputEventHandler>();
    hero.OnClickCallback = {hero, [this] { diary.push_back("tap"); }};
    hero.On(PointerKind::Click, {});
    EXPECT_THAT(Take(), ElementsAre("tap"));
    hero.OnHoldCallback = {hero, [this] { diary.push_back("hold"); }};
    for (int drag = 0; drag < 2; ++drag) {
        hero.On(PointerKind::BeginDrag, {});
        Wait(1.9);
        hero.On(PointerKind::Drag, {});
        EXPECT_THAT(Take(), IsEmpty());
        Wait(0.2);
        for (int i = 0; i < 3; ++i) hero.On(PointerKind::Drag, {});
        EXPECT_THAT(Take(), ElementsAre("hold"));
        hero.On(PointerKind::EndDrag, {});
    }
}

} // namespace Korvane::Client
