#pragma once
#include "client/map/labyrinth/LabyrinthViewBase.h"

namespace Engine {
class IDiContainerAdapter;
}

namespace Korvane::Client {
struct CameraSettings;
struct GlobalStateService;
class LabyrinthIslandPresenter;
class LabyrinthMapNodeView;
class LabyrinthPlayerAvatarView;
struct MapNodeModel;
class MoveCameraView;

/// A campaign island, at its pin. It loads its scene when the camera comes near, and puts the nodes, the roads and the
/// player's avatar on it.
class LabyrinthIslandView : public LabyrinthViewBase {
public:
    std::string IslandId;
    std::shared_ptr<MapNodeModel> LastNodePlayed, NextAvailableNodeModel; // null on an island without nodes

    void Construct(std::shared_ptr<LabyrinthIslandPresenter> presenter, IDiContainerAdapter& diContainerAdapter,
                   LabyrinthService& labyrinthService, const CameraSettings& cameraSettings,
                   GlobalStateService& globalStateService);
    void Setup(const std::string& islandId, MoveCameraView& cameraView);
    /// Loads the island once; later calls return the same task.
    Task<> LoadAsync();
    /// The same without waiting. A failure is logged.
    void StartLoading();

    /// After a win: the camera rests on the node just played, then moves on to the next.
    void VerifyCameraMovementAfterCombat();
    /// Shows the avatar on the node that was played last.
    void ShowPlayerAvatar(bool moveFromBoat);
    /// Makes every road dotted, or hides them all.
    void ShowAllPathOnIsland(bool show);

    BOOST_DESCRIBE_CLASS(LabyrinthIslandView, (LabyrinthViewBase), (), (), ())

private:
    void Created() override;
    bool IsCurrent() const { return _labyrinthService->CurrentIslandId.Value() == IslandId; }

    void OnIslandSceneLoad(const LabyrinthIslandContent& content);
    void SetNodes();
    void PlaceScene();
    void SetColliders();
    void OnIslandChange();
    void OnCameraMove(const std::vector<vec3>& corners);

    /// The first node stands in for one that has no place. Absent while there are no node views.
    Ref<LabyrinthMapNodeView> NodeViewOf(const std::shared_ptr<MapNodeModel>& node) const;
    void AimCameraAtNode(const std::shared_ptr<MapNodeModel>& node) const;
    Routine MoveCameraToNextNode();

    std::shared_ptr<LabyrinthIslandPresenter> _presenter;
    IDiContainerAdapter* _diContainerAdapter = nullptr;
    LabyrinthService* _labyrinthService = nullptr;
    const CameraSettings* _cameraSettings = nullptr;
    GlobalStateService* _globalStateService = nullptr;

    Ref<MoveCameraView> _moveCameraView;
    std::optional<Task<>> _loading;
    std::vector<Ref<LabyrinthMapNodeView>> _nodeViews; // in the island's order
    Ref<LabyrinthPlayerAvatarView> _playerAvatarView;
    RoutineHandle _moveToNextNode;
};

using LabyrinthIslandViews = std::vector<Ref<LabyrinthIslandView>>;
/// Absent if the island is not among them.
Ref<LabyrinthIslandView> FindIslandView(const LabyrinthIslandViews& views, const std::string& islandId);

} // namespace Korvane::Client
