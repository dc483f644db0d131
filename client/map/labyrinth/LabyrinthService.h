#pragma once
#include "client/foundation/state/ChangingValue.h"
#include "client/map/labyrinth/UnlockedItems.h"
#include "engine/frame/World.h"
#include <deque>

namespace Korvane::Model {
struct Island;
}

namespace Korvane::Client {
class IIslandService;
class IslandSettings;

/// The scene of an island once it is loaded.
struct LabyrinthIslandContent {
    Engine::Ref<Engine::SceneObject> Scene, RootGameObject;
    Engine::Ref<Client::IslandSettings> IslandSettings; // absent if the scene has none
};

/// The player's location on the map. `CurrentIslandId` is set on an island; otherwise the camera shows the home island
/// (`IsOnExhibitionMode`) or the whole map.
class LabyrinthService {
public:
    LabyrinthService(IIslandService& islands, LabyrinthItemPersistentDataWrapper<LabyrinthIslandUnlocked>& unlocked)
        : _islands(islands), _unlocked(unlocked) {}

    /// Empty on the map. Set it through `SetCurrentIslandId`.
    ChangingValue<std::string> CurrentIslandId;
    ChangingValue<bool> IsOnExhibitionMode, IsUnlockIslandAnimation;
    bool IsInCameraMovement = false; // while the player drags or pinches the map
    Engine::vec3 CurrentIslandCameraPosition{0};

    Event<bool> CameraMovementFinished;
    Event<> ExhibitionIslandChanged;
    Event<const std::string&, const LabyrinthIslandContent&> IslandSceneLoaded;
    /// The four ground points under the screen's corners: lower left, upper left, upper right, lower right.
    Event<const std::vector<Engine::vec3>&> CameraMoved;

    bool IsOnIsland() const { return !CurrentIslandId.Value().empty(); }
    void SetCurrentIslandId(const std::string& islandId);
    /// Sets and saves the player's home island.
    void SetExhibitionIslandId(const std::string& islandId);
    /// The newest island until the player has chosen one.
    std::string GetExhibitionIslandId() const;
    /// The last one of the campaign that is open; null if none is.
    std::shared_ptr<const Model::Island> GetNewestIsland() const;
    /// Raises `CameraMoved`, except on an island.
    void OnLabyrinthCameraMove(const std::vector<Engine::vec3>& corners) {
        if (!IsOnIsland()) CameraMoved(corners);
    }

    /// Null while the island isn't loaded.
    const LabyrinthIslandContent* TryGetLoadedIslandContent(const std::string& islandId) const {
        return _loaded.Get(islandId);
    }
    /// Switches the scene's own cameras off. Logs an error and throws an ArgumentException when the island is loaded
    /// already.
    void AddLoadedIslandContent(const std::string& islandId, Engine::SceneObject& scene);
    void ClearAllIslandContents() { _loaded.clear(); }

    /// Returns the newly unlocked islands to present while the player is on an island. On the map overview they are
    /// only saved as seen.
    std::deque<std::string> FindUnlockedIslands();
    /// Remembers that an island was shown as unlocked.
    void AddAndSaveIslandUnlocked(const std::string& islandId) { _unlocked.AddAndSave(islandId); }

private:
    IIslandService& _islands;
    LabyrinthItemPersistentDataWrapper<LabyrinthIslandUnlocked>& _unlocked;
    OrderedMap<std::string, LabyrinthIslandContent> _loaded;
};

} // namespace Korvane::Client
