#include "tests/tools/TestRoomTest.h"
#include "client/combat/results/AbilityResult.h"
#include "client/foundation/messages/TinyMessengerService.h"
#include "client/foundation/objects/GameObjectPool.h"
#include "client/foundation/settings/ColorSettings.h"
#include "client/presentation/environment/EnvironmentSettings.h"
#include "client/presentation/timelines/TimelineChooser.h"
#include "client/presentation/triggers/AnimationMessages.h"
#include "engine/math/VisualRandom.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/BlueprintClients.h"
#include "tools/misc/HealthBarPreviewUI.h"

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

namespace Korvane::Tools {
namespace {

float FloorDistance(vec3 a, vec3 b) { return glm::length(vec2(a.x - b.x, a.z - b.z)); }

float DistanceFromSlot(const TestRoomCharacterSlot& slot) {
    return FloorDistance(slot.CharacterView->CharacterRoot().WorldPosition(), slot.object().WorldPosition());
}

int IndexOfAbility(const TestRoomCharacterSlot& slot, std::string_view name) {
    const auto abilities = slot.GetAbilityData();
    return std::ranges::find(abilities, name, &TestRoomAbilityButton::Context::Label)->Index;
}

// ---- playing by hand

TEST_F(TestRoomTest, AbilitiesHitTheOtherSide) {
    const auto requests = GameRequests();
    auto &fenna = SlotAt(1), &ox = SlotAt(5);
    TapFigure(fenna);
    TapFigure(ox);
    See("Fenna");
    EXPECT_EQ(fenna.object().GetInChildren<MeshRenderer>()->materials.at(0)->name, "SelectedDisc");
    EXPECT_EQ(SlotAt(0).object().GetInChildren<MeshRenderer>()->materials.at(0)->name, "Disc");
    EXPECT_LT(FloorDistance(Find("Ring")->WorldPosition(), ox.object().WorldPosition()), 0.01f);
    EXPECT_EQ(fenna.CharacterView->AbilityResult->SelectedTargetView().get(), ox.CharacterView.get());

    const auto abilities = fenna.GetAbilityData();
    for (const auto& ability : {abilities[1].Label, abilities[3].Label}) {
        Tap(ability);
        Tap(abilities[0].Label); // locked
        EXPECT_EQ(Playing(fenna), ability);
        EXPECT_EQ(MotionOf(ox), "Idle");
        WaitUntil("the ox flinches", [&] { return MotionOf(ox) == "Hurt"; }, 3);
        EXPECT_NE(MotionOf(SlotAt(0)), "Hurt");
        Wait(2);
    }
    Tap("Green");
    EXPECT_EQ(fenna.CharacterView->CharacterColor(), CharacterColor::Green);
    EXPECT_EQ(fenna.CharacterPresentation->HealthBar->object().Find("Color")->Get<Image>()->sprite,
              GetColorSign(CharacterColor::Green));

    Press(Key::T);
    See("Enemy");
    See("Dust Bunny");
    Tap("Nibble");
    WaitUntil("Bram flinches", [&] { return MotionOf(SlotAt(0)) == "Hurt"; }, 2);
    EXPECT_NE(MotionOf(ox), "Hurt");
    Tap("Side");
    EXPECT_EQ(Selected().Target().get(), &ox) << "the enemy that was clicked last";
    TapFigure(SlotAt(2));
    EXPECT_EQ(SlotAt(2).Target().get(), &ox) << "a new selection keeps the target";
    EXPECT_EQ(GameRequests(), requests);
}

TEST_F(TestRoomTest, DamageSignalNamesWhoFlinches) {
    TapFigure(SlotAt(6));
    for (const auto& [index, expected] : {std::pair<int, std::vector<int>>{-1, {4, 5, 6, 7}}, {1, {5}}, {4, {6}}}) {
        GetService<ITinyMessengerService>().Publish(TriggerDamageOnTargetMessage(index));
        std::vector<int> hurt;
        for (int i = 0; i < 8; ++i)
            if (MotionOf(SlotAt(i)) == "Hurt") hurt.push_back(i);
        EXPECT_EQ(hurt, expected) << index;
        Wait(0.7);
    }
    Press(Key::O);
    for (int i = 0; i < 8; ++i) EXPECT_EQ(MotionOf(SlotAt(i)), "Hurt");
}

TEST_F(TestRoomTest, BothLandingsTouchDownAtTheMarker) {
    auto& fenna = SlotAt(1);
    TapFigure(fenna);
    const auto& view = *fenna.CharacterView;
    for (const bool isShort : {false, true}) {
        Tap(isShort ? "Short Version" : "Landing Skill");
        EXPECT_FALSE(Playing(fenna).empty());
        EXPECT_EQ(Playing(fenna).ends_with("Short"), isShort);
        WaitUntil(
            "she is at the marker",
            [&] {
                return glm::distance(view.CharacterRoot().WorldPosition(), Find("HeroLanding")->WorldPosition()) <
                       0.01f;
            },
            1);
        Wait(2.5);
        EXPECT_LT(
            FloorDistance(view.Locators().TargetLocator->object().WorldPosition(), SlotAt(4).object().WorldPosition()),
            0.01f);
    }
}

TEST_F(TestRoomTest, ReplacedCharactersLeaveNothingBehind) {
    auto& slot = SlotAt(1);
    TapFigure(slot);
    Tap("A Hundred Needles");
    Pick("Mayor Mildew");
    Tap("Reload", 0), Tap("Reload", 0), Press(Key::O), Tap("Blue", 0);
    Wait(3);
    EXPECT_EQ(slot.object().GetAllInChildren<CharacterView>(true).size(), 1u);
    EXPECT_EQ(world.FindAll<CharacterBar>(false).size(), 8u);
    EXPECT_GT(slot.CharacterView->object().WorldScale().x, 0) << "he faces the enemies";
    Tap("Damp Patch");
    EXPECT_EQ(Playing(slot), "Damp Patch");
    Wait(2);

    Pick("None");
    Tap("Slap", 0); // still shown for a moment
    Wait(0.3);
    EXPECT_FALSE(Sees("Ring"));
    EXPECT_EQ(PressEveryButton(), 14) << "only the animations are left";
    Tap("StandToggle"), PressEveryButton(), Tap("Reload"), Tap("Red"), Press(Key::O);
    EXPECT_THAT(slot.object().GetAllInChildren<CharacterView>(true), IsEmpty());
    EXPECT_EQ(world.FindAll<CharacterBar>(false).size(), 7u);

    Press(Key::T);
    TapAt(Camera::Main()->WorldToScreen(slot.object().WorldPosition())); // its disc
    ASSERT_EQ(Selected().Target().get(), &slot);
    Tap("Nibble");
    EXPECT_EQ(Playing(Selected()), "") << "there is no target";
}

TEST_F(TestRoomTest, InterruptedRunReturnsToTheSlot) {
    auto& drubb = SlotAt(3);
    const auto startSweep = [&] {
        Tap("Wide Sweep");
        WaitUntil("he is among the enemies", [&] { return DistanceFromSlot(drubb) > 8; }, 1);
    };
    TapFigure(drubb);
    startSweep();
    ASSERT_TRUE(drubb.PlayAbility(IndexOfAbility(drubb, "Taste Test"))); // as automatic play does; he stands still
    Frame();
    EXPECT_LT(DistanceFromSlot(drubb), 0.01f) << "cut short by the next ability";

    Wait(2);
    startSweep();
    for (int i = 4; i < 8; ++i) SlotAt(i).ClearCharacter();
    Wait(2);
    EXPECT_LT(DistanceFromSlot(drubb), 0.01f) << "without the targets that he was running past";
}

TEST_F(TestRoomTest, ReplacedTargetIsTakenAnew) {
    Press(Key::T);
    Pick("Tilly");
    Wait(0.3);
    EXPECT_LT(SlotAt(4).CharacterView->object().WorldScale().x, 0) << "she faces the heroes";
    ASSERT_TRUE(SlotAt(2).PlayAbility(0)); // it has aimed at this slot since the start
    const auto& result = *SlotAt(2).CharacterView->AbilityResult;
    EXPECT_EQ(result.SelectedTargetView().get(), SlotAt(4).CharacterView.get());
    EXPECT_EQ(result.TargetsViews().at(0).get(), SlotAt(4).CharacterView.get());
}

TEST_F(TestRoomTest, ButtonAfterAMissingTimelinePlaysWhatItSays) {
    auto& chooser = *SlotAt(1).CharacterView->Components().TimelineChooser;
    const_cast<TimelineChooser::TimelineRef&>(chooser.AbilityTimelines().at(0)) = nullptr;
    TapFigure(SlotAt(1));
    EXPECT_EQ(Find("AbilityPanel")->GetAllInChildren<TestRoomAbilityButton>().size(), 3u);
    Tap("A Hundred Needles");
    EXPECT_EQ(Playing(SlotAt(1)), "A Hundred Needles");
}

TEST_F(TestRoomTest, KeysAndTogglesShowAndHideTheControls) {
    TapSlider("Speed", 0.43f);
    See("Timescale: 0.5x");
    Wait(1);
    EXPECT_TRUE(world.timeScale > 0.6f && world.timeScale < 0.9f) << "it ramps";
    Press(Key::H);
    EXPECT_FALSE(Sees("Exit"));
    Wait(1.5);
    EXPECT_EQ(world.timeScale, 0.5f);
    Press(Key::H), Press(Key::V);
    See("Exit");
    EXPECT_FALSE(Sees("Solid Thwack"));
    Press(Key::V), Tap("LandingToggle");
    See("Solid Thwack");
    EXPECT_FALSE(Sees("Short Version"));

    Tap("Stunned"), Wait(5);
    EXPECT_EQ(MotionOf(SlotAt(0)), "Incapacitated");
    Tap("StandToggle"), Tap("Bounce"), Wait(0.3);
    EXPECT_EQ(MotionOf(SlotAt(0)), "Bounce") << "only in the standing pose";
    Wait(4);
    Tap("CombatToggle"), Tap("Revive"), Wait(0.3);
    EXPECT_EQ(MotionOf(SlotAt(0)), "Revive");
}

// ---- the room's data

TEST_F(TestRoomTest, OffersEveryCharacterAndEveryTrigger) {
    const auto context = Data().GetUIContext();
    std::set<std::string> characters, triggers;
    for (const auto* character : context.Characters) characters.insert(character->AssetName);
    const auto all = GetService<Gateway::ApiGatewayClient>().Blueprints().CharacterRepository->GetAll();
    ASSERT_THAT(all, testing::Not(IsEmpty()));
    for (const auto& character : all) EXPECT_THAT(characters, Contains(character->AssetId));

    for (const auto* list : {&context.CombatAnimations, &context.StandAnimations})
        for (const auto& animation : *list) triggers.insert(animation.TriggerName);
    auto known = Content::Get().Load<AnimatorController>("animators/Fighter")->Parameters();
    std::erase_if(known, [](const auto& parameter) { return !parameter.ends_with("Trigger"); });
    EXPECT_THAT(triggers, testing::UnorderedElementsAreArray(known));
}

TEST_F(TestRoomTest, EveryCharacterPlaysEveryButton) {
    TapSlider("Speed", 1);
    for (const auto* character : Data().GetUIContext().Characters) {
        SCOPED_TRACE(character->MenuName);
        Pick(character->MenuName);
        WaitUntil("it is loaded", [&] { return bool(Selected().CharacterView); }, 1);
        ASSERT_EQ(Selected().CurrentCharacter, character);
        EXPECT_GT(PressEveryButton(), 14);
        Tap("StandToggle", 0), Tap("AbilityToggle", 0), Tap("LandingToggle", 0);
        EXPECT_EQ(PressEveryButton(), 7);
        Tap("CombatToggle", 0), Tap("AbilityToggle", 0), Tap("LandingToggle", 0);
        EXPECT_THAT(failures.Take(), IsEmpty());
    }
}

// ---- environments

struct TestRoomEnvironments : TestRoomTest {
    /// The scenes beside the room's own, and "BareRoom" if that is shown.
    std::vector<std::string> Shown() {
        std::vector<std::string> shown;
        for (const auto& environment : world.FindAll<EnvironmentSettings>())
            shown.push_back(environment->object().name);
        if (Sees("BareRoom")) shown.emplace_back("BareRoom");
        return shown;
    }
    /// Chooses them within one frame, which is faster than any of them loads.
    void ChooseAtOnce(std::initializer_list<int> options) {
        for (const int option : options) Find("Environment")->Get<Dropdown>()->Set(option);
    }
};

TEST_F(TestRoomEnvironments, AreShownOneAtATime) {
    const auto names = Data().GetUIContext().EnvironmentNames;
    EXPECT_EQ(names.size(), 9u);
    for (const auto& name : names) {
        ChooseEnvironment(name);
        Wait(0.3);
        const auto scene = *Data().GetEnvironmentAssetNameByMenuName(name);
        EXPECT_THAT(Shown(), ElementsAre(scene));
        EXPECT_EQ(world.ActiveScene().name, scene);
        EXPECT_TRUE(world.Find<Room>()) << "it is switched on";
        EXPECT_TRUE(Camera::Main()->object().IsInSubtreeOf(*Find("Stage")));
    }
    ChooseEnvironment("Test Room");
    Wait(0.1);
    EXPECT_THAT(Shown(), ElementsAre("BareRoom"));
    EXPECT_EQ(world.ActiveScene().name, "TestRoom");
}

TEST_F(TestRoomEnvironments, OnlyTheLastChoiceStays) {
    ChooseAtOnce({1, 2, 3, 4, 5, 6, 7, 8});
    Wait(0.5);
    EXPECT_THAT(Shown(), ElementsAre("SockShore"));

    for (int frames = 0; frames < 4; ++frames) { // at every stage of the first load
        for (const auto& [last, expected] : {std::pair(2, "Cellar"), {0, "BareRoom"}}) {
            ChooseAtOnce({1}), Wait(frames / 30.), ChooseAtOnce({last});
            Wait(0.5);
            EXPECT_THAT(Shown(), ElementsAre(expected)) << frames;
        }
    }

    Touch(Touch::Phase::Began, TapPoint("Exit"));
    ChooseAtOnce({3, 4});
    Touch(Touch::Phase::Ended, TapPoint("Exit"));
    WaitFor("MainScreen");
    EXPECT_THAT(Shown(), IsEmpty());
}

// ---- automatic play

struct TestRoomAutoPlay : TestRoomTest {
    struct Action {
        int slot;
        std::string ability;
        double time;
        TimelineData timing;
        const Slot* target;
    };
    std::vector<Action> actions;
    Subscription recording;

    void Record() {
        recording = world.Find<TestRoomAutoCombatDirector>()->OnActionExecuted.Subscribe([this](auto& slot) {
            for (int i = 0; i < 8; ++i)
                if (&slot == &SlotAt(i))
                    actions.push_back(
                        {i, Playing(slot), world.time, GetKorvaneData(*PlayerOf(slot).timeline), slot.Target().get()});
        });
    }
    bool IsOn() { return Find("AutoPlay")->Get<Toggle>()->on(); }

    struct Census {
        int liveObjects = 0, idleObjects = 0, subscriptions = 0;
    };
    Census TakeCensus() {
        Census census;
        world.root().Visit([&](const SceneObject& object) {
            if (!object.Get<PoolContainer>()) return ++census.liveObjects, true;
            census.idleObjects = int(object.children().size());
            return false;
        });
        census.subscriptions =
            dynamic_cast<TinyMessengerService&>(GetService<ITinyMessengerService>()).SubscriptionCount();
        return census;
    }
    /// At four times the speed, with the offset at both ends, switched off and on in between.
    void PlayFor(double gameSeconds) {
        TapSlider("Speed", 1);
        for (const double end = world.time + gameSeconds; world.time < end;) {
            for (const float offset : {0.f, 1.f}) {
                TapSlider("TimeOffset", offset);
                Press(Key::C), Wait(2), Press(Key::C), Press(Key::C), Wait(1), Press(Key::C);
            }
        }
        Wait(2);
    }
    void PlayARoundWithOnlyTheLastHero() {
        Record();
        for (int i = 0; i < 3; ++i) TapFigure(SlotAt(i)), Pick("None");
        TapSlider("TimeOffset", 1);
        Press(Key::C);
        WaitUntil("a round is played", [&] { return actions.size() > 5; }, 10);
    }
};

TEST_F(TestRoomAutoPlay, EverybodyActsInTurnWithEveryAbility) {
    Record();
    TapSlider("TimeOffset", 1);
    See("- 2.00");
    Tap("AutoPlay");
    WaitUntil("four rounds are played", [&] { return actions.size() >= 32; }, 15);
    std::set<std::string> fennas;
    for (int i = 0; i < 32; ++i) {
        EXPECT_EQ(actions[i].slot, i % 8);
        if (actions[i].slot == 1) fennas.insert(actions[i].ability);
    }
    EXPECT_EQ(fennas.size(), 4u);
    Pick("Liss");
    EXPECT_FALSE(IsOn());
}

TEST_F(TestRoomAutoPlay, RestartWithinAPauseRunsOneSequence) {
    Record();
    Press(Key::C), Press(Key::C);
    actions.clear();
    Press(Key::C);
    WaitUntil("three rounds are played", [&] { return actions.size() > 24; });
    for (int i = 0; i + 1 < std::ssize(actions); ++i) {
        const auto &current = actions[i], &next = actions[i + 1];
        EXPECT_EQ(current.slot, i % 8);
        const double overlap = current.target == next.target ? 0 : next.timing.AutoCombatStart;
        const double pause = current.timing.AutoCombatStart + current.timing.AutoCombatDuration - overlap;
        EXPECT_NEAR(next.time - current.time, std::max(pause, 0.0), 0.04) << current.ability << ", " << next.ability;
    }
}

TEST_F(TestRoomAutoPlay, PassesOverEmptySlots) {
    PlayARoundWithOnlyTheLastHero();
    EXPECT_EQ(actions.at(5).slot, 3);
}

TEST_F(TestRoomAutoPlay, NeedsBothSides) {
    Record();
    for (int i = 0; i < 4; ++i) TapFigure(SlotAt(i)), Pick("None");
    Tap("AutoPlay");
    Wait(1);
    EXPECT_FALSE(IsOn());
    EXPECT_THAT(actions, IsEmpty());
}

TEST_F(TestRoomAutoPlay, LastHeroCanBeRemovedAfterARound) {
    PlayARoundWithOnlyTheLastHero();

    TapFigure(SlotAt(3)), Pick("None");
    actions.clear();
    Tap("AutoPlay");
    Wait(1);
    EXPECT_FALSE(IsOn());
    EXPECT_THAT(actions, IsEmpty());
}

TEST_F(TestRoomAutoPlay, TenMinutesLeaveNothingBehind) {
    VisualRandom::Seed(1);
    const auto before = TakeCensus();
    PlayFor(300); // the pools grow to what is in use at once
    const auto halfway = TakeCensus();
    PlayFor(300);
    const auto after = TakeCensus();
    EXPECT_EQ(after.liveObjects, before.liveObjects);
    EXPECT_EQ(after.subscriptions, before.subscriptions);
    EXPECT_EQ(ShaderValues::Globals().floats["_Dim"], 0) << "the ultimates have restored the light";
    EXPECT_GT(halfway.idleObjects, before.idleObjects);
    EXPECT_NEAR(after.idleObjects, halfway.idleObjects, 10);
}

// ---- leaving

TEST_F(TestRoomTest, ExitInSlowMotionLeavesAWorkingGame) {
    TapSlider("Speed", 0.2f);
    Wait(2.5);
    EXPECT_EQ(world.timeScale, 0.25f);
    Tap("Everything Soup");
    Wait(2);
    Tap("Exit");
    WaitFor("MainScreen");
    Wait(1.5);
    EXPECT_EQ(world.timeScale, 1);
    Tap("Shop");
    WaitFor(UiId::ShopScreen);
    Press(Key::Escape);
    Wait(1);

    Enter("meadow_01");
    WaitForTurn();
    for (const auto* fighter : {&Hero(0), &Enemy(0)}) {
        const auto& bar = BarOf(*fighter).object();
        EXPECT_TRUE(bar.ActiveInScene() && bar.GetInParents<Canvas>());
        EXPECT_EQ(BarOf(*fighter).ColorFillLevel(), 1);
    }
}

// ---- looks

TEST_F(TestRoomTest, NoControlCoversAFigure) {
    for (const vec2 size : {vec2(1024, 768), vec2(1280, 720), vec2(1680, 720)}) {
        SetScreenSize(size);
        Frame();
        for (int i = 0; i < 8; ++i) {
            const auto& view = *SlotAt(i).CharacterView;
            for (const float x : {-view.Data().Radius, 0.f, view.Data().Radius})
                for (const float y : {0.f, view.Data().Height}) {
                    const vec2 pixel = Camera::Main()->WorldToScreen(view.object().WorldPosition() + vec3(x, y, 0));
                    EXPECT_THAT(Find("Canvas")->Get<Canvas>()->HitTest(pixel), IsEmpty()) << i << " at " << size.x;
                }
        }
    }
}

TEST_F(TestRoomTest, PreviewBarFollowsAFighterThatWalks) {
    auto& bar = *Copy(Content::Get().Template("parts/HealthBarPreview")).GetInChildren<HealthBarPreviewUI>();
    auto& walker = SlotAt(1).CharacterView->Animator().object();
    bar.SetTarget(walker);
    TapFigure(SlotAt(1));
    const vec2 start = ScreenCenter(bar.object());
    Tap(SlotAt(1).GetAbilityData()[0].Label);
    for (int frame = 0; frame < 12; ++frame) {
        Frame();
        const vec2 above = Camera::Main()->WorldToScreen(walker.WorldPosition() + vec3(0, 2.2f, 0));
        EXPECT_LT(glm::distance(ScreenCenter(bar.object()), above), 4);
    }
    EXPECT_EQ(bar.object().alpha, 1);
    EXPECT_GT(ScreenCenter(bar.object()).x, start.x + 100);
}

TEST_F(TestRoomTest, DISABLED_Pictures) {
    for (const vec2 size : {vec2(1024, 768), vec2(1280, 720), vec2(1680, 720)}) {
        const auto shoot = [&](std::string_view name) {
            Wait(0.5), Picture(fmt::format("test-room-{}-{}", name, size.x));
        };
        SetScreenSize(size);
        shoot("bare");
        ChooseEnvironment("Meadow"), shoot("meadow");
        Tap("Portrait"), shoot("window"), Tap("Close");
        Tap("Environment"), shoot("dropdown"), TapInList("DropdownList", "Test Room");
    }
}

} // namespace
} // namespace Korvane::Tools
