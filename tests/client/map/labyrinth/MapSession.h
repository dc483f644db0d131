#pragma once
#include "client/foundation/scenes/ISceneService.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/map/labyrinth/LabyrinthService.h"
#include "client/map/labyrinth/layout/IslandSettings.h"
#include "client/services/nodes/MapNodeService.h"
#include "client/services/roster/TeamService.h"
#include "combat_engine/recording/CombatResult.h"
#include "engine/render/Screen.h"
#include "tests/client/PlaySession.h"

namespace Korvane::Client {

/// A run of the game in which the player is on the world map, at first in the home view.
struct MapSession : PlaySession {
    static constexpr double Arrival = 3; // the camera's blend, then the nodes' pop-up, stars and roads

    MapSession(const TempFolder& data, const Sandbox::LocalGateway& gateway) : PlaySession(data, gateway) {
        WaitUntil("the game has loaded", [this] { return Sees("Accept") || Sees("MainScreen"); });
        if (Sees("Accept")) EnterHub();
        Wait(Arrival);
    }

    static LabyrinthService& Map() { return GetService<LabyrinthService>(); }
    static std::string CurrentIsland() { return Map().CurrentIslandId; }

    /// How many of the events that the map's views follow have a subscriber.
    static int SubscribedMapEvents() {
        const auto count = [](const auto&... events) { return (int(events.HasSubscribers()) + ...); };
        const auto& map = Map();
        return count(map.CurrentIslandId.Changed, map.IsOnExhibitionMode.Changed, map.IsUnlockIslandAnimation.Changed,
                     map.CameraMovementFinished, map.ExhibitionIslandChanged, map.IslandSceneLoaded, map.CameraMoved,
                     GetService<MapNodeService>().GetAll().front()->RemainingDailyCount.Changed);
    }

    void TapAndWait(std::string_view what) { PlaySession::TapAndWait(what, Arrival); }

    /// Loads "Main" as the end of a battle does, and returns when the main screen exists.
    void ReturnFromBattle(const std::string& nodeId, bool won, int newStars = 3) {
        std::shared_ptr<Combat::CombatResult> result;
        if (won) {
            Win(nodeId);
            result = std::make_shared<Combat::CombatResult>();
            result->DungeonId = nodeId;
            result->Rating = 3;
            result->RatingDelta = newStars;
        }
        GetService<GlobalStateService>().CurrentDungeonIdState.Update(nodeId);
        GetService<GlobalStateService>().CombatResultState.Update(result);
        LeaveFor(SceneNames::Main);
        WaitUntil("the hub is back", [] { return IsOpen(UiId::MainScreen); });
    }
    void LeaveFor(const std::string& scene) {
        GetService<GlobalStateService>().PlayerTeamIdState.Update(
            GetService<TeamService>().GetPlayerTeam()->Team()->Id);
        GetService<IUiService>().CreateAndShow(UiId::LoadingOverlay);
        GetService<IUiService>().CloseAllExceptCurrent();
        GetService<ISceneService>().LoadScene(scene);
    }

    /// An object of the map by its path, active or not: "meadow_01/Lock".
    SceneObject& Object(std::string_view path) { return *world.root().Find(path); }
    bool IsShown(std::string_view path) {
        const auto& object = Object(path);
        return object.ActiveInScene() && object.EffectiveAlpha() > 0 && object.WorldScale().y > 0;
    }
    /// Where it is on the screen, from (0, 0) to (1, 1).
    vec2 ViewportPoint(std::string_view path) { return ScreenCenter(Object(path)) / Screen::Get().size(); }
    bool LooksAt(std::string_view path) { return glm::distance(ViewportPoint(path), vec2(0.5f)) < 0.06f; }
    /// Whether the camera rests on that node of the current island.
    bool IsAimedAt(std::string_view nodeId) {
        return glm::distance(GroundUnder(Screen::Get().size() / 2.f), Object(nodeId).WorldPosition()) < 1;
    }
    static vec3 GroundUnder(vec2 pixel) { return *Camera::Main()->ScreenRay(pixel).IntersectPlane(vec3(0), {0, 1, 0}); }
    static vec3 CameraPosition() { return Camera::Main()->object().WorldPosition(); }
};

} // namespace Korvane::Client
