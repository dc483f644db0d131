#include "client/foundation/dialogs/GenericDialog.h"
#include "client/foundation/dialogs/GenericDialogHandlerBase.h"
#include "client/foundation/dialogs/MessageDialog.h"
#include "client/foundation/dialogs/connection/ConnectionErrorDialogView.h"
#include "client/foundation/dialogs/overlays/FullScreenFlash.h"
#include "client/foundation/scenes/ISceneService.h"
#include "client/foundation/screens/UiId.h"
#include "client/foundation/screens/buttons/ButtonEventHandler.h"
#include "engine/assets/DiContainerAdapter.h"
#include "engine/render/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "gateway/ErrorHandlingHttpClient.h"
#include "tests/client/ScreensTest.h"
#include "tests/common/ErrorMessageOf.h"
#include "tests/engine/render/SlowSprite.h"
#include <SDL2/SDL_hints.h>

namespace Korvane::Client {

using Dialogs = ScreensTest;

TEST_F(Dialogs, AcceptAStateDerivedFromTheirOwn) {
    struct SignedMessage : MessageDialogState {
        std::string Sender;
    };
    ui().CreateAndShow(UiId::MessageDialog, SignedMessage{{.Message = "Welcome!"}, "Bram"});
    Wait(0.6);
    See("Welcome!");
}

TEST_F(Dialogs, BrokenDialogThrowsAndLeavesTheStackIntact) {
    const auto blueprint = R"("UiBlueprintComponent": { "Blueprint": { "Id": "AbilityUpgradeDialog" } })";
    Write("bundles/ui_abilityupgradedialog/AbilityUpgradeDialog",
          std::string(R"({ "HelpDialog": { "_okButon": "Ok" }, )") + blueprint + "}");
    ui().CreateAndShow(UiId::MessageDialog, MessageDialogState{.Message = "All is well."});
    Wait(0.6);

    using testing::HasSubstr;
    const auto open = [&](UiId id, const AnyUiState& state = {}) {
        return ErrorMessageOf([&] { ui().CreateAndShow(id, state); });
    };
    EXPECT_THAT(open(UiId::AbilityUpgradeDialog),
                HasSubstr("bundles/ui_abilityupgradedialog/AbilityUpgradeDialog.json"));
    EXPECT_THAT(open(UiId::AbilityUpgradeDialog), HasSubstr("did you mean \"_okButton\"?"));
    EXPECT_EQ(open(UiId::DefaultUi),
              "There is no DefaultUi: neither \"UI/UISettings\" nor the bundle ui_defaultui has it.");
    EXPECT_EQ(open(UiId::MessageDialog, GenericDialogUiState{}),
              "A MessageDialogState is expected here, not a GenericDialogUiState.");
    EXPECT_EQ(open(UiId::GenericDialog), "A generic dialog must contain between 1 and 3 buttons");
    EXPECT_EQ(ErrorMessageOf([&] { ui().CreateAndShow<GenericDialog>(UiId::MessageDialog); }),
              "\"MessageDialog\" is no GenericDialog.");
    EXPECT_EQ(ErrorMessageOf([&] { container.Get<ISceneService>().LoadScene("Atlantis"); }).substr(0, 8), "there is");
    Wait(0.6);
    See("All is well.");
}

TEST_F(Dialogs, ClosingDialogIgnoresASecondTap) {
    ui().CreateAndShow(UiId::MessageDialog, MessageDialogState{.Message = "All is well."});
    Wait(0.6);
    int answers = 0;
    const Callback close(Callback::NoOwner(), [&] {
        ++answers;
        ui().CloseCurrent();
    });
    auto& question = ui().CreateAndShow(UiId::GenericDialog, GenericDialogUiState{.ButtonsData = {{"Sure", close}}});
    Wait(0.6);
    Tap("Sure", 0);
    Tap("Sure", 0); // the dialog is already closing
    EXPECT_EQ(answers, 1);
    EXPECT_FALSE(question.Close());
    Wait(0.6);
    EXPECT_FALSE(Sees("Sure"));
    See("All is well.");
}

TEST_F(Dialogs, HandlerReportsWhetherItsButtonClosedIt) {
    struct Case {
        std::string what;
        std::function<void()> act;
        bool answer;
    };
    auto& messenger = container.Get<ITinyMessengerService>();
    const Case cases[] = {
        {"its own button", [&] { Tap("Reconnect"); }, true},
        {"any other button event", [&] { messenger.Publish(ButtonEventMessage("ShopTab1")); }, false},
        {"back", [&] { Press(Key::Escape); }, false},
        {"its button, while something lies on top",
         [&] {
             ui().CreateAndShow(UiId::SpinnerOverlay);
             messenger.Publish(ButtonEventMessage("again"));
         },
         true},
    };
    for (const auto& [what, act, answer] : cases) {
        const auto asked = GenericDialogHandlerBase{"Connection to server lost", "Reconnect", "again", {}}.ShowAsync();
        Wait(0.6);
        EXPECT_FALSE(asked.done()) << what;
        act();
        Wait(0.6);
        ASSERT_TRUE(asked.done()) << what;
        EXPECT_EQ(asked.Result(), answer) << what;
        EXPECT_FALSE(ui().GetById(UiId::GenericDialog)) << what;
    }
    EXPECT_TRUE(ui().GetById(UiId::SpinnerOverlay));
}

TEST_F(Dialogs, HandlerIgnoresFilteredButtonEvents) {
    GenericDialogHandlerBase question{"Connection to server lost", "Reconnect", "again"};
    question.Answers = [](const ButtonEventMessage& message) {
        return message.Id == "again" || message.Id == "QuitGame";
    };
    const auto asked = question.ShowAsync();
    auto& messenger = container.Get<ITinyMessengerService>();
    messenger.Publish(ButtonEventMessage("ShopTab1"));
    Wait(0.1);
    EXPECT_FALSE(asked.done());
    messenger.Publish(ButtonEventMessage("QuitGame"));
    Wait(0.1);
    EXPECT_FALSE(asked.Result());
}

TEST_F(Dialogs, InterruptedTransitionCountsAsDone) {
    using testing::ElementsAre, testing::IsEmpty;
    const auto note = [this](const char* what) {
        return Callback(Callback::NoOwner(), [this, what] { eventLog.push_back(what); });
    };
    auto& dialog = ui().Create(UiId::MessageDialog);
    const auto& panel = *dialog.object().Find("Panel");
    dialog.Show({}, note("shown"));
    Wait(0.1);
    dialog.Hide({}, note("hidden"));
    EXPECT_THAT(Take(), ElementsAre("shown"));
    Wait(0.1);
    EXPECT_THAT(Take(), IsEmpty());
    Wait(0.2);
    EXPECT_THAT(Take(), ElementsAre("hidden"));
    EXPECT_FALSE(dialog.object().active());

    dialog.Show(UiTransitionMode::Skip, note("shown"));
    EXPECT_THAT(Take(), ElementsAre("shown"));
    EXPECT_EQ(panel.alpha, 1);
    EXPECT_EQ(panel.scale, vec3(1));

    dialog.Hide();
    Wait(0.1);
    dialog.Show(); // before it was gone
    Wait(0.6);
    EXPECT_TRUE(dialog.object().active());
    EXPECT_EQ(panel.alpha, 1);
}

TEST_F(Dialogs, TransitionInAWindowGoesOnAfterItsPauseForRasters) {
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    Screen::Get().OpenWindow("Test", {320, 180});
    auto& dialog = ui().Create(UiId::MessageDialog);
    const auto& panel = *dialog.object().Find("Panel");
    dialog.Show();
    Frame();
    EXPECT_EQ(panel.alpha, 0) << "it pauses for one frame at least";
    Wait(0.7);
    EXPECT_EQ(panel.alpha, 1);
    EXPECT_EQ(panel.scale, vec3(1));

    dialog.Hide(UiTransitionMode::Skip);
    dialog.Show();
    dialog.Hide(); // during the pause
    Wait(0.4);
    EXPECT_FALSE(dialog.object().active());
}

TEST_F(Dialogs, CoveredScreenStaysUntilTheNextOneCanBeDrawn) {
    Write("bundles/ui_abilityupgradedialog/AbilityUpgradeDialog", R"({ "use": "resources/UI/Dialogs/MessageDialog",
        "UiBlueprintComponent": { "Blueprint": { "Id": "AbilityUpgradeDialog", "Type": "Dialog", "ShouldHidePreviousSiblings": true } } })");
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    Screen::Get().OpenWindow("Test", {320, 180});
    auto& covered = ui().CreateAndShow(UiId::MessageDialog).object();
    Wait(1.5);

    auto& next = ui().Create(UiId::AbilityUpgradeDialog);
    const auto slow = std::make_shared<SlowSprite>();
    auto& part = SceneObject::Make("Part", next.object());
    part.size = {1500, 800};
    part.Add<Image>().sprite = slow;
    next.Show();
    Wait(0.8);
    EXPECT_TRUE(covered.active());
    slow->released.count_down();
    WaitUntil("the next one has faded in", [&] { return !covered.active(); });
    EXPECT_EQ(next.object().Find("Panel")->alpha, 1);
}

TEST_F(Dialogs, FailedRequestsOpenOneErrorDialogPerFrame) {
    const auto open = [this] { return world.FindAll<ConnectionErrorDialogView>().size(); };
    const auto requests = RunOnWorker([this] {
        for (int i = 0; i < 3; ++i) signals.Fire(Gateway::HttpClientErrorSignal{});
    });
    MainQueue::Current().WaitForWorkers();
    EXPECT_EQ(open(), 0);
    for (const std::size_t dialogs : {1, 2, 3, 3}) {
        Frame();
        EXPECT_EQ(open(), dialogs);
    }
}

TEST_F(Dialogs, NewFlashReplacesTheRunningOne) {
    auto& canvas = SceneObject::Make("Canvas").Add<Canvas>();
    container.Get<IDiContainerAdapter>().InstantiateTemplateResourceForComponent<FullScreenFlash>("UI/FullScreenFlash",
                                                                                                  canvas.object());
    auto& messenger = container.Get<ITinyMessengerService>();
    for (int i = 0; i < 2; ++i) {
        messenger.Publish(FlashScreenMessage(Color(), 0.5f, {{{0, 0.8f}, {1, 0}}}));
        EXPECT_FLOAT_EQ(Find("Light")->Get<Image>()->color.a, 0.8f) << "it must not hide the scene";
        Wait(0.3);
        See("Light");
    }
    Wait(0.15);
    See("Light");
    Wait(0.2);
    EXPECT_FALSE(Sees("Light"));
}

TEST_F(Dialogs, ButtonEventHandlerRunsItsConfiguredAction) {
    Write("scenes/Harbour", "{}");
    const auto click = [](EventType type, const std::string& value) {
        auto& object = SceneObject::Make("Button");
        auto& button = object.Add<Button>();
        object.Add<ButtonEventHandler>([&](auto& handler) {
            handler.Button = button;
            handler.EventType = type;
            handler.CustomValue = value;
        });
        button.Click();
    };
    const auto pressed = container.Get<ITinyMessengerService>().Subscribe<ButtonEventMessage>(
        [this](auto& message) { eventLog.push_back(message.Id); });
    click(EventType::Default, "QuitGame");
    click(EventType::SetScene, "Harbour");
    Wait(0.1);
    EXPECT_THAT(Take(), testing::ElementsAre("QuitGame"));
    EXPECT_TRUE(container.Get<ISceneService>().IsSceneLoaded("Harbour"));
}

TEST_F(Dialogs, BackKeyTogglesTheQuitDialogInBattle) {
    Write("bundles/ui_defaultui/DefaultUi", R"({ "HelpDialog": { "_exitButton": "Leave", "_okButton": "Leave" },
        "UiBlueprintComponent": { "Blueprint": { "Id": "CombatHybrid", "Type": "Screen" } },
        "children": [ { "use": "parts/Button", "name": "Leave" } ] })");
    ui().CreateAndShow(UiId::DefaultUi);
    const auto asking = container.Get<ITinyMessengerService>().Subscribe<ButtonEventMessage>([this](auto& message) {
        EXPECT_EQ(message.Id, "OpenQuitGameConfirmationDialog");
        ui().CreateAndShow(UiId::GenericDialog, GenericDialogUiState{.ButtonsData = {{"Stay", {}}}});
    });
    for (const bool asked : {true, false, true, false}) {
        Press(Key::Escape);
        Wait(0.6);
        EXPECT_EQ(Sees("Stay"), asked);
        EXPECT_TRUE(ui().GetById(UiId::CombatHybrid));
    }
}

} // namespace Korvane::Client
