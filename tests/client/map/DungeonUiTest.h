#pragma once
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/services/nodes/MapNodeService.h"
#include "combat_engine/recording/CombatResult.h"
#include "engine/ui/controls/Button.h"
#include "tests/client/Game.h"

namespace Korvane::Client {

/// For tests of the dialogs and screens between a node and its battle.
struct DungeonUiTest : GameplayTest {
    void EnterIsland() {
        Tap("PlayButton");
        Wait(3);
    }
    /// Taps through the story that is opening, until the dungeon's dialog is there.
    void HearStory() {
        WaitFor(UiId::DungeonStoryDialog);
        for (int taps = 0; taps < 10 && IsOpen(UiId::DungeonStoryDialog); ++taps) Tap("GoOn"), Wait(0.6);
        WaitFor(UiId::DungeonInfoDialog);
    }
    /// Opens it as a tap on the node does.
    void Open(UiId id, const std::string& dungeonId) {
        GetService<GlobalStateService>().CurrentDungeonIdState.Update(dungeonId);
        GetService<IUiService>().CreateAndShow(id);
        Wait(0.7);
    }
    void DoubleTap(std::string_view what, double pause = 0) {
        const vec2 pixel = TapPoint(what);
        TapAt(pixel);
        Wait(pause);
        TapAt(pixel);
    }

    /// An object of the topmost screen or dialog.
    static SceneObject& OnTop(std::string_view path) {
        return *GetService<IUiService>().Current()->object().Find(path);
    }
    static std::string TextOf(std::string_view path) { return OnTop(path).Get<Label>()->text; }
    static bool IsEnabled(std::string_view path) { return OnTop(path).Get<Button>()->interactable; }
    static int PlaysLeft(const std::string& nodeId) {
        return *GetService<MapNodeService>().Get(nodeId)->RemainingDailyCount.Value();
    }
    void UseUpPlays(const std::string& nodeId) {
        Await(GetService<MapNodeService>().QuickLootAsync(nodeId, PlaysLeft(nodeId)));
    }
};

} // namespace Korvane::Client
