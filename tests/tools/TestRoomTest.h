#pragma once
#include "client/start/CoreInstaller.h"
#include "client/start/DebugStart.h"
#include "engine/assets/Content.h"
#include "engine/render/Screen.h"
#include "tests/client/combat/BattlefieldTest.h"
#include "tools/Register.h"
#include "tools/test_room/TestRoomController.h"

namespace Korvane::Tools {
using namespace Client;

/// Starts the game in the testing room, as `--show scenes/TestRoom` does.
struct TestRoomTest : BattlefieldTest {
    using Slot = TestRoomCharacterSlot;

    void SetUp() override {
        RegisterClient();
        RegisterTools();
        Screen::Get().SetSize({1280, 720});
        const auto provider = Content::Get().Template("scenes/TestRoom").GetInChildren<DebugSceneContextProviderBase>();
        world.Singleton<DebugStart>() = {"TestRoom", provider};
        Start(data, gateway.emplace());
        AcceptTerms();
        WaitFor("Portrait");
        Wait(1); // the characters arrive
    }

    /// 0 to 3 are the player side, 4 to 7 the enemy side.
    Slot& SlotAt(std::size_t index) { return *world.FindAll<Slot>().at(index); }
    Slot& Selected() { return *world.Find<TestRoomController>()->InteractionController().CurrentlySelectedSlot(); }
    static const TestRoomData& Data() { return *Content::Get().Load<TestRoomData>("resources/Settings/TestRoomData"); }
    static TimelinePlayer& PlayerOf(const Slot& slot) { return *slot.CharacterView->object().Get<TimelinePlayer>(); }
    /// The name of its running timeline, or "".
    static std::string Playing(const Slot& slot) {
        return slot.CharacterView && PlayerOf(slot).playing() ? PlayerOf(slot).timeline->name : "";
    }
    static std::string MotionOf(const Slot& slot) { return slot.CharacterView->Animator().state(); }

    /// Without the analytics, which the platform client flushes by itself.
    std::vector<std::string> GameRequests() {
        auto requests = gateway->Requests();
        std::erase_if(requests, [](const std::string& request) { return request.contains("analytics"); });
        return requests;
    }

    void TapFigure(const Slot& slot) {
        TapAt(Camera::Main()->WorldToScreen(slot.object().WorldPosition() + vec3(0, 1.2f, 0)));
    }
    void TapSlider(std::string_view name, float fraction) {
        const auto corners = Find(name)->WorldCorners();
        TapAt(glm::mix(corners[0], corners[2], vec3(std::clamp(fraction, 0.001f, 0.999f), 0.5f, 0)));
    }
    /// Scrolls a list until the label is in its middle, as far as it can, and taps it.
    void TapInList(std::string_view list, const std::string& text) {
        Frame();
        auto& view = *Find(list)->GetInChildren<ScrollView>();
        for (const auto& label : view.object().GetAllInChildren<Label>()) {
            if (label->text != text) continue;
            view.SetPositionY(
                Clamp01(1 + view.content->ToLocal(label->object().WorldPosition()).y / view.content->rect().size.y));
            Frame();
            return TapAt(ScreenCenter(label->object()));
        }
        ADD_FAILURE() << text << " is not in the list";
    }
    /// Chooses a character for the selected slot. It is loaded a quarter of a second later.
    void Pick(const std::string& menuName) {
        Tap("Portrait");
        TapInList("SelectionWindow", menuName);
    }
    void ChooseEnvironment(const std::string& menuName) {
        Tap("Environment");
        TapInList("DropdownList", menuName);
    }
    /// Taps each button of the panels that are shown, as soon as it is unlocked. Returns their number.
    int PressEveryButton() {
        const auto buttons = Find("Panels")->GetAllInChildren<TestRoomUIButton>();
        for (const auto& button : buttons) {
            WaitUntil("the panels are unlocked", [&] { return button->object().Get<Button>()->interactable; }, 5);
            Tap(button->object().GetInChildren<Label>()->text, 0);
        }
        return int(buttons.size());
    }
};

} // namespace Korvane::Tools
