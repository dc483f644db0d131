#pragma once
#include "client/map/labyrinth/island/LabyrinthIslandView.h"

namespace Engine {
class Animator;
}

namespace Korvane::Client {
class LabyrinthBoatPresenter;

/// The player's boat. Its trip to each island is authored in that island's layout. It ignores islands that have no
/// view.
class LabyrinthBoatView : public Component {
public:
    static constexpr const char* AnimationMoveBool = "IsMoving";

    void Construct(std::shared_ptr<LabyrinthBoatPresenter> presenter, const LabyrinthIslandViews& islandViews) {
        _presenter = std::move(presenter), _islandViews = islandViews;
    }

    /// Starts the trip from its beginning, wherever the boat is.
    void Move(const LabyrinthMapNodesConfiguration& config, const std::string& islandId);
    void ForceBoatToFinalPosition(const LabyrinthMapNodesConfiguration& config, const std::string& islandId);
    /// Sails there, also during an unlock sequence.
    void ForceMoveToIsland(const std::string& islandId);

    BOOST_DESCRIBE_CLASS(LabyrinthBoatView, (Component), (), (), (_animator, _trail))

private:
    void Started() override;
    void Destroyed() override;
    /// Ends the running trip and makes the boat a child of the island. False if the island has no view.
    bool AttachTo(const std::string& islandId);
    void PlaceOnTrip(const LabyrinthMapNodesConfiguration& config, float fraction);
    Routine Travel(const LabyrinthMapNodesConfiguration* config);
    Routine AnimateMovement(double seconds);

    Ref<Animator> _animator;
    Ref<SceneObject> _trail;
    std::shared_ptr<LabyrinthBoatPresenter> _presenter;
    LabyrinthIslandViews _islandViews;
};

} // namespace Korvane::Client
