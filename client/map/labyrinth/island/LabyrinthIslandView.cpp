/*
 * Shows one island: loads its scene when the camera comes near or the player enters, puts a view
 * on each node that the layout knows, and moves the camera rig and the avatar between them.
 * Construct, Created and Setup come first; the scene then arrives through the IslandSceneLoaded
 * event, not as a result of LoadAsync. Until then there are no node views, and aiming the camera
 * or showing the avatar does nothing. Camera positions are computed once, when the scene is
 * placed, and later moves only look them up.
 */
#include "client/map/labyrinth/island/LabyrinthIslandView.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/foundation/values/Vector2Extensions.h"
#include "client/map/camera/CameraSettings.h"
#include "client/map/camera/MoveCameraView.h"
#include "client/map/labyrinth/island/LabyrinthIslandPresenter.h"
#include "client/map/labyrinth/island/LabyrinthPlayerAvatarView.h"
#include "client/map/labyrinth/layout/IslandSettings.h"
#include "client/map/labyrinth/nodes/LabyrinthMapNodeView.h"
#include "client/services/nodes/MapNodeService.h"
#include "common/errors/Finally.h"
#include "common/tasks/Waits.h"
#include "engine/animation/tween/Tween.h"
#include "engine/assets/DiContainerAdapter.h"
#include "engine/stage/VirtualCamera.h"
#include <glm/gtc/quaternion.hpp>

namespace Korvane::Client {

constexpr const char *NodeDungeonPrefabPath = "Labyrinth/NodeDungeonPrefab",
                     *PlayerAvatarPrefabPath = "Labyrinth/NodePlayerAvatarPrefab";
constexpr double AvatarAnimationTime = 1;
constexpr float PlayerAvatarOffsetWhenThereIsAItemOverNode = 3;

Ref<LabyrinthIslandView> FindIslandView(const LabyrinthIslandViews& views, const std::string& islandId) {
    // Searches by the id that Setup stored in each view; an id without a view gives null.
    const auto found = std::ranges::find(views, islandId, &LabyrinthIslandView::IslandId);
    return found == views.end() ? nullptr : *found;
}

void LabyrinthIslandView::Construct(std::shared_ptr<LabyrinthIslandPresenter> presenter,
                                    IDiContainerAdapter& diContainerAdapter, LabyrinthService& labyrinthService,
                                    const CameraSettings& cameraSettings, GlobalStateService& globalStateService) {
    // The presenter is shared, but the services are kept as plain pointers and must outlive the
    // view. Created already uses the labyrinth service, so this has to run before it.
    _presenter = std::move(presenter);
    _diContainerAdapter = &diContainerAdapter;
    _labyrinthService = &labyrinthService;
    _cameraSettings = &cameraSettings;
    _globalStateService = &globalStateService;
}

void LabyrinthIslandView::Created() {
    Listen(_labyrinthService->CurrentIslandId.Changed, [this](auto&, auto&) { OnIslandChange(); });
    Listen(_labyrinthService->CameraMoved, [this](auto& corners) { OnCameraMove(corners); });
    Listen(_labyrinthService->IslandSceneLoaded, [this](auto& islandId, auto& content) {
        // The event carries an island id and reaches the other islands' views too; without this
        // test a view would take over another island's scene.
        if (islandId == IslandId) OnIslandSceneLoad(content);
    });
}

void LabyrinthIslandView::Setup(const std::string& islandId, MoveCameraView& cameraView) {
    IslandId = islandId;
    _presenter->Initialize(*this, islandId);
    _moveCameraView = cameraView;
}

// ---- loading

Task<> LabyrinthIslandView::LoadAsync() {
    // The task is kept after it ends, so later callers await the same load instead of starting a
    // second one.
    if (!_loading) _loading = _presenter->LoadAsync();
    return *_loading;
}

void LabyrinthIslandView::OnCameraMove(const std::vector<vec3>& corners) {
    const float margin = _cameraSettings->MinimumDistanceToLoadIslandScenes;
    const auto onGround = [](vec3 point) { return vec2(point.x, point.z); };
    // Pushes each corner of the camera's view outwards by the margin on both axes. The corners
    // must come in the order low x and low z, low x and high z, high x and high z, high x and low
    // z. With a margin of 10, a corner at (20, 15) moves to (30, 25), so an island at (25, 0)
    // already starts to load.
    const auto corner = [&](int index, vec2 outwards) { return onGround(corners[index]) + outwards * margin; };
    if (IsPointInQuad(onGround(object().WorldPosition()), corner(0, {-1, -1}), corner(1, {-1, 1}), corner(2, {1, 1}),
                      corner(3, {1, -1})))
        StartLoading();
}

void LabyrinthIslandView::StartLoading() {
    // The camera reports many moves while an island stays in range; the test keeps each of them
    // from awaiting, and reporting, the same load again.
    if (!_loading) TryAwait(LoadAsync(), "[LabyrinthIslandView] " + IslandId + " could not be loaded");
}

// The order matters. Settings() reads the content, the nodes take their poses from the layout
// before the scene moves, and PlaceScene fills the camera positions, without which aiming at a
// node would throw. The avatar must exist before it can be shown.
void LabyrinthIslandView::OnIslandSceneLoad(const LabyrinthIslandContent& content) {
    SetLabyrinthIslandContent(content);
    SetNodes();
    _playerAvatarView = _diContainerAdapter->InstantiateTemplateResourceForComponent<LabyrinthPlayerAvatarView>(
        PlayerAvatarPrefabPath, content.RootGameObject);
    _playerAvatarView->Hide();
    PlaceScene();
    if (IsCurrent()) {
        AimCameraAtNode(LastNodePlayed);
        if (!_labyrinthService->IsUnlockIslandAnimation) ShowPlayerAvatar(false);
    }
    _moveCameraView->SetIslandCamera(*Settings().Camera, IslandId);
    SetColliders();
}

/// Runs while the scene still lies at the origin, as its layout does.
void LabyrinthIslandView::SetNodes() {
    auto& root = *_content.RootGameObject;
    const auto& nodes = _presenter->MapNodes();
    for (std::size_t i = 0; i < nodes.size(); ++i) {
        const auto& node = *nodes[i]->Blueprint;
        const auto* place = NodesConfiguration->Find(node.Id);
        if (!place) {
            Log::Instance().Error("No node found for " + node.Id + " in LabyrinthNodesConfiguration of " +
                                  node.IslandId + ".");
            // The node gets no view, but the others keep their numbers: if the second of three is
            // missing, the map shows 1 and 3.
            continue;
        }
        auto& view = _diContainerAdapter->InstantiateTemplateResourceForComponent<LabyrinthMapNodeView>(
            NodeDungeonPrefabPath, root, LabyrinthMapNodeContext{node.Id, node.IslandId});
        view.object().name = node.Id;
        view.object().SetWorldPose({place->Position->WorldPosition(), place->Position->WorldRotation()});
        view.SetNumber(i + 1, i + 1 == nodes.size());
        view.SetPaths(CreateLabyrinthPaths(*place, root));
        _nodeViews.emplace_back(view);
    }
}

/// Moves the scene to this object. Its camera and boundaries keep their orientation however the island is turned.
void LabyrinthIslandView::PlaceScene() {
    auto& root = *_content.RootGameObject;
    root.SetWorldPosition(object().WorldPosition());
    root.SetWorldRotation(object().WorldRotation());

    const auto& settings = Settings();
    auto& rig = *settings.CameraPositionTransform;
    settings.CameraMovableBoundariesObjectHolder->angles = -root.angles;
    // This subtracts from the present angle, so it may run only once for each loaded scene. On an
    // island turned by 30, a rig at 45 becomes 15, which adds up to 45 again.
    rig.angles.y -= root.angles.y;
    const auto& zoom = _cameraSettings->GetCameraSettings(IslandId);
    // Picks the allowed zoom nearest to zero: limits of 5 and 12 give 5, and -5 and 5 give 0. The
    // minimum must not exceed the maximum.
    settings.Camera->object().position = {0, 0, std::clamp(0.f, zoom.minZoom, zoom.maxZoom)};

    const quat yaw = FromAngles({0, root.angles.y, 0});
    // Node positions are local to the scene, so they are turned with the island before the rig's
    // offset is added. With a half turn, a node at (0, 0, 10) and a rig at (0, 20, -15) give (0,
    // 20, -25). The rig must not have been aimed yet, since aiming overwrites the position used
    // here as the offset.
    for (const auto& view : _nodeViews)
        CameraNodePosition[view->MapNodeId] = yaw * view->object().position + rig.position;
}

// ---- entering and leaving

void LabyrinthIslandView::SetColliders() {
    // The island can change before this scene has loaded; OnIslandSceneLoad calls this again once
    // there are colliders to switch.
    if (!_content.IslandSettings) return;
    for (const auto& collider : Settings().WorldCameraMovableColliders)
        collider->object().SetActive(!_labyrinthService->IsOnIsland());
    for (const auto& collider : Settings().OnIslandCameraMovableColliders) collider->object().SetActive(IsCurrent());
}

void LabyrinthIslandView::OnIslandChange() {
    // A move to the next node that is still waiting would otherwise aim the rig again after the
    // player has left or re-entered.
    _moveToNextNode.Stop();
    SetColliders();
    if (!IsCurrent()) {
        if (_playerAvatarView) _playerAvatarView->Hide();
        return;
    }
    StartLoading();
    // If the scene is not loaded yet, this and the avatar call below find no node view and do
    // nothing; OnIslandSceneLoad then does both, but aims at the last played node.
    AimCameraAtNode(NextAvailableNodeModel);
    if (!_labyrinthService->IsUnlockIslandAnimation) ShowPlayerAvatar(false);
}

Ref<LabyrinthMapNodeView> LabyrinthIslandView::NodeViewOf(const std::shared_ptr<MapNodeModel>& node) const {
    // Also covers an island without nodes, whose model pointer may be null and must not be read
    // below.
    if (_nodeViews.empty()) return nullptr;
    const auto found = std::ranges::find(_nodeViews, node->Blueprint->Id, &LabyrinthMapNodeView::MapNodeId);
    // A node that the layout lacks has no view, so the first one stands in for it.
    return found == _nodeViews.end() ? _nodeViews.front() : *found;
}

void LabyrinthIslandView::AimCameraAtNode(const std::shared_ptr<MapNodeModel>& node) const {
    if (const auto view = NodeViewOf(node)) AimCameraAt(view->MapNodeId);
}

void LabyrinthIslandView::VerifyCameraMovementAfterCombat() {
    // Both pointers come from the presenter's list, so comparing them compares nodes. They are
    // equal, for example, when nothing is finished and the first node was the last one played:
    // there is nowhere to move.
    if (!IsCurrent() || NextAvailableNodeModel == LastNodePlayed) return;
    if (LastNodePlayed->Blueprint->Id == _globalStateService->CurrentDungeonIdState.Get())
        _moveToNextNode = Start(MoveCameraToNextNode());
}

// Holds the picture on the last played node, then lets it travel to the next one. A second camera
// with a higher priority stays at the old place while the rig underneath moves on; removing it
// hands the picture to the island's camera at its new place. The scene must be loaded, as
// Settings() is read.
Routine LabyrinthIslandView::MoveCameraToNextNode() {
    const double rest = _cameraSettings->timeToWaitForGoToNextNodeWhenBackFromCombat;
    _moveCameraView->ReportMovementFinished(rest);
    AimCameraAtNode(LastNodePlayed);
    const Ref<SceneObject> resting =
        CreateVirtualCamera(Settings().CameraPositionTransform->WorldPosition(), "virtualCamera").object();
    // Runs when the routine's frame is destroyed, at its end or during the wait, so the
    // higher-ranking camera does not stay behind. At the normal end that is after the rig has been
    // aimed at the next node.
    const Finally blendToIslandCamera([resting] {
        if (!resting) return;
        resting->SetActive(false);
        resting->Destroy();
    });
    co_await Seconds{rest};
    AimCameraAtNode(NextAvailableNodeModel);
}

void LabyrinthIslandView::ShowPlayerAvatar(bool moveFromBoat) {
    const auto node = NodeViewOf(LastNodePlayed);
    if (!node) return;
    auto& avatar = _playerAvatarView->object();
    // A walk from the boat that is still running would go on overwriting the position set below.
    KillTweens(avatar);
    avatar.angles = {0, -object().angles.y, 0};
    vec3 goal = node->object().position;
    // Steps back along the avatar's own z axis to leave room for the icon: on an unturned island,
    // a node at (2, 0, 8) puts the avatar at (2, 0, 5).
    if (node->HasIconOverNode) goal -= avatar.Rotation() * vec3(0, 0, PlayerAvatarOffsetWhenThereIsAItemOverNode);
    avatar.position = goal;
    if (moveFromBoat) {
        const auto layout = NodesConfiguration->object().Get<LabyrinthMapNodesConfiguration>();
        // The layout stays at the origin, so its world position serves as a local position in the
        // scene, which has been moved and turned with the island.
        avatar.position = layout->boatFinalPosition->WorldPosition();
        Tween::To(avatar, &Transform::position, goal, AvatarAnimationTime, {.ease = Ease::InOutSine});
    }
    _playerAvatarView->Show();
}

void LabyrinthIslandView::ShowAllPathOnIsland(bool show) {
    // Hiding puts every path back to locked, the state in which CreateLabyrinthPaths made it.
    for (const auto& view : _nodeViews) show ? view->PlayPathAnimationDotted() : view->SetPathLocked();
}

} // namespace Korvane::Client
