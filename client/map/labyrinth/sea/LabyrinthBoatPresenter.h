#pragma once
#include "common/events/Event.h"
#include "common/tasks/Task.h"
#include "engine/scene/Ref.h"

namespace Korvane::Client {
using namespace Engine;
class IIslandService;
class ILabyrinthLoader;
class LabyrinthBoatView;
class LabyrinthService;

/// Sends the boat to each island that the player enters, except during an unlock sequence.
class LabyrinthBoatPresenter : public std::enable_shared_from_this<LabyrinthBoatPresenter> {
public:
    LabyrinthBoatPresenter(LabyrinthService& labyrinth, ILabyrinthLoader& loader, IIslandService& islands)
        : _labyrinthService(labyrinth), _labyrinthLoader(loader), _islandService(islands) {}

    /// Moors the boat at the current island, or else at home.
    void Initialize(LabyrinthBoatView& view);
    void Dispose() { _islandChanges = {}; }

    Task<> MoveToIslandAsync(std::string islandId) { return SendBoat(std::move(islandId), true); }
    Task<> ForceBoatToFinalPositionAsync(std::string islandId) { return SendBoat(std::move(islandId), false); }

private:
    Task<> SendBoat(std::string islandId, bool animate);

    LabyrinthService& _labyrinthService;
    ILabyrinthLoader& _labyrinthLoader;
    IIslandService& _islandService;
    Ref<LabyrinthBoatView> _view;
    std::string _currentIslandId; // where the boat lies or is sailing
    Subscription _islandChanges;
};

} // namespace Korvane::Client
