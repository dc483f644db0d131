#include "client/map/labyrinth/LabyrinthView.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/map/camera/CameraSettings.h"
#include "client/map/camera/MoveCameraView.h"
#include "client/map/labyrinth/LabyrinthPresenter.h"
#include "client/map/labyrinth/island/LabyrinthIslandView.h"
#include "client/map/labyrinth/items/DungeonWonView.h"
#include "client/map/labyrinth/layout/IslandSettings.h"
#include "client/map/labyrinth/pins/LabyrinthIslandNodeView.h"
#include "client/map/labyrinth/sea/LabyrinthBoatView.h"
#include "client/map/story/Cutscene.h"
#include "client/presentation/cameras/CameraComponents.h"
#include "client/services/islands/IslandService.h"
#include "combat_engine/recording/CombatResult.h"
#include "common/tasks/Waits.h"
#include "engine/animation/timeline/Signals.h"
#include "engine/animation/timeline/TimelinePlayer.h"
#include "engine/assets/DiContainerAdapter.h"
#include "engine/stage/VirtualCamera.h"

namespace Korvane::Client {

constexpr const char *NodeIslandPrefabPath = "Labyrinth/NodeIslandPrefab", *BoatPrefabPath = "Labyrinth/LabyrinthBoat";
constexpr float ExhibitionCameraFarClipPlane = 1500, ExhibitionCameraNearClipPlane = 500;
constexpr float ExhibitionCameraWidth = 21.2f; // in degrees; the home island fits between the hub's buttons

void LabyrinthView::Construct(std::shared_ptr<LabyrinthPresenter> presenter, IDiContainerAdapter& diContainerAdapter,
                              IIslandService& islandService, const CameraSettings& cameraSettings,
                              LabyrinthService& labyrinthService, GlobalStateService& globalStateService) {
    _presenter = std::move(presenter);
    _diContainerAdapter = &diContainerAdapter;
    _islandService = &islandService;
    _cameraSettings = &cameraSettings;
    _labyrinthService = &labyrinthService;
    _globalStateService = &globalStateService;
}

void LabyrinthView::Created() {
    Listen(_labyrinthService->IsOnExhibitionMode.Changed,
           [this](bool, bool current) { OnExhibitionModeChange(current); });
    Listen(_labyrinthService->CurrentIslandId.Changed, [this](auto&, auto&) { SwitchExhibitionCamera(); });
    Listen(_labyrinthService->ExhibitionIslandChanged, [this] { PlaceExhibitionCamera(); });
}

// ---- building

void LabyrinthView::Setup(Camera& labyrinthCamera) {
    _labyrinthService->ClearAllIslandContents();
    _labyrinthService->IsUnlockIslandAnimation.Set(false); // the last map may have gone in the middle of a sequence
    _presenter->Initialize(*this);
    labyrinthCamera.object().SetActive(true);
    _labyrinthCameraView = _diContainerAdapter->AddComponent<MoveCameraView>(labyrinthCamera.object());
    ListenToUnlockSignals();
}

Task<> LabyrinthView::LoadLabyrinthScenesAsync() {
    co_await TryAwait(Build(), "[LabyrinthView] The map could not be built");
}

Task<> LabyrinthView::Build() {
    co_await _presenter->LoadAsync();
    _labyrinthCameraView->SetDefaultCamera(*Settings().Camera);
    SetNodes();

    auto shown = FindIslandView(_labyrinthService->CurrentIslandId);
    if (!shown) {
        _labyrinthService->SetCurrentIslandId(""); // an island without a pin cannot be shown
        shown = HomeIslandView();
    }
    co_await shown->LoadAsync();
    for (const auto& islandId : std::deque(_islandsToUnlock))
        if (const auto island = FindIslandView(islandId)) co_await island->LoadAsync();

    const auto result = _globalStateService->CombatResultState.Get();
    if (result && result->Rating.value_or(0) != 0) shown->VerifyCameraMovementAfterCombat();
    CreateExhibitionCamera();
    _boat = _diContainerAdapter->InstantiateTemplateResourceForComponent<LabyrinthBoatView>(BoatPrefabPath, object(),
                                                                                            _labyrinthIslandViews);
    _cutscene = CreateCutscene(*shown);
    if (_cutscene)
        _labyrinthService->IsUnlockIslandAnimation.Set(true); // keeps the player's hands off the map
    else
        TryPlayUnlockAnimation();
}

void LabyrinthView::SetNodes() {
    if (NodesConfiguration->nodes.empty()) throw InvalidOperationException("The map has no pins.");
    const vec3 offset =
        Settings().CameraPositionTransform->WorldPosition() - NodesConfiguration->nodes[0].Position->WorldPosition();
    for (const auto& island : _islandService->GetCampaignIslands()) {
        if (const auto* pin = NodesConfiguration->Find(island->Id)) {
            AddIsland(*pin);
            CameraNodePosition[island->Id] = pin->Position->WorldPosition() + offset;
        } else {
            Log::Instance().Error("No node found for " + island->Id + " in LabyrinthMapNodesConfiguration.");
        }
    }
}

void LabyrinthView::AddIsland(const LabyrinthNode& pin) {
    auto& holder = SceneObject::Make(pin.Id, object());
    holder.SetWorldPose({pin.Position->WorldPosition(), pin.Position->WorldRotation()});
    auto& island = _diContainerAdapter->AddComponent<LabyrinthIslandView>(holder);
    island.Setup(pin.Id, *_labyrinthCameraView);
    _labyrinthIslandViews.emplace_back(island);

    auto& pinView = _diContainerAdapter->InstantiateTemplateResourceForComponent<LabyrinthIslandNodeView>(
        NodeIslandPrefabPath, holder, pin.Id);
    pinView.object().SetWorldRotation(FromAngles(vec3(0)));
    pinView.SetPaths(CreateLabyrinthPaths(pin, holder));
}

Ref<LabyrinthIslandView> LabyrinthView::FindIslandView(const std::string& islandId) const {
    return Client::FindIslandView(_labyrinthIslandViews, islandId);
}

/// The first island stands in for a home island without a pin.
LabyrinthIslandView& LabyrinthView::HomeIslandView() const {
    const auto home = FindIslandView(_labyrinthService->GetExhibitionIslandId());
    return home ? *home : *_labyrinthIslandViews.at(0);
}

// ---- the story

/// Only the first victory in a dungeon changes anything.
Ref<Cutscene> LabyrinthView::CreateCutscene(const LabyrinthIslandView& island) const {
    const auto result = _globalStateService->CombatResultState.Get();
    const auto* content = _labyrinthService->TryGetLoadedIslandContent(island.IslandId);
    if (!content || !result || result->Rating.value_or(0) == 0 || result->RatingDelta != result->Rating) return nullptr;
    for (const auto& changed : content->Scene->GetAllInChildren<DungeonWonView>())
        if (changed->DungeonId() == result->DungeonId && changed->CutsceneTemplate())
            return Copy(*changed->CutsceneTemplate(), object()).Get<Cutscene>();
    return nullptr;
}

Routine LabyrinthView::PlayCutscene() {
    if (!_cutscene) co_return;
    bool hasEnded = false;
    const auto ended = _cutscene->Ended.Subscribe([&] { hasEnded = true; });
    _cutscene->Play();
    co_await Until{[&] { return hasEnded; }};
    _cutscene->object().Destroy();
    _labyrinthService->IsUnlockIslandAnimation.Set(false);
    TryPlayUnlockAnimation();
}

// ---- the home camera

void LabyrinthView::CreateExhibitionCamera() {
    _exhibitionVirtualCamera =
        CreateVirtualCamera(vec3(0), "ExhibitionCamera", ExhibitionCameraFarClipPlane, ExhibitionCameraNearClipPlane);
    _exhibitionVirtualCamera->object().Add<VerticalAspect>([&](VerticalAspect& aspect) {
        aspect.SetFieldsOfView(ExhibitionCameraWidth, _exhibitionVirtualCamera->lens.fieldOfView);
    });
    PlaceExhibitionCamera();
    const bool isLive = !_labyrinthService->IsOnIsland();
    _exhibitionVirtualCamera->object().SetActive(isLive);
    if (isLive) _labyrinthCameraView->CutTo(*_exhibitionVirtualCamera);
}

void LabyrinthView::PlaceExhibitionCamera() {
    if (!_exhibitionVirtualCamera) return;
    const auto& home = HomeIslandView();
    AimCameraAt(home.IslandId);
    const vec3 target = Lerp(GetCameraPosition(home.IslandId), home.object().WorldPosition(),
                             _cameraSettings->zoomLevelOnExhibitionMode);
    _exhibitionVirtualCamera->object().SetWorldPosition(target + _cameraSettings->ExhibitionModeOffset);
}

void LabyrinthView::OnExhibitionModeChange(bool current) {
    if (_labyrinthIslandViews.empty()) return;
    auto& home = HomeIslandView();
    if (current)
        home.StartLoading(); // a map that was built on another island lacks it
    else
        AimCameraAt(home.IslandId);
    SwitchExhibitionCamera();
}

void LabyrinthView::SwitchExhibitionCamera() {
    if (!_exhibitionVirtualCamera) return;
    _exhibitionVirtualCamera->object().SetActive(_labyrinthService->IsOnExhibitionMode &&
                                                 !_labyrinthService->IsOnIsland());
}

// ---- the unlock sequence

static void PlaceAtOrigin(SceneObject& object, SceneObject& parent) {
    object.SetParent(parent);
    object.position = object.angles = vec3(0);
    object.scale = vec3(1);
}

bool LabyrinthView::TryPlayUnlockAnimation() {
    std::erase_if(_islandsToUnlock, [this](const auto& islandId) { return !FindIslandView(islandId); });
    if (_islandsToUnlock.empty()) return false;
    const auto islandId = _islandsToUnlock.front();
    _islandsToUnlock.pop_front();
    _labyrinthService->AddAndSaveIslandUnlocked(islandId);
    _islandUnlockingView = FindIslandView(islandId);
    _islandUnlockingView->StartLoading(); // the tutorial queues islands after the map is built

    auto& director = *_unlockIslandPlayableDirector;
    PlaceAtOrigin(director.object(), object());
    _goToIslandVirtualCamera->SetWorldPosition(GetCameraPosition(islandId));
    director.Play(director.timeline);
    return true;
}

void LabyrinthView::ListenToUnlockSignals() {
    const auto on = [this](const auto& signal, auto reaction) { Listen(_signalReceiver->On(*signal), reaction); };
    on(_startIslandUnlockSignalAsset, [this] { _labyrinthService->IsUnlockIslandAnimation.Set(true); });
    on(_startMovingToIslandSignalAsset, [this] {
        _labyrinthService->SetCurrentIslandId("");
        _labyrinthService->IsUnlockIslandAnimation.Set(true);
    });
    on(_reachIslandToUnlockSignalAsset, [this] { _labyrinthService->IsOnExhibitionMode.Set(false); });
    on(_playFireworksOnUnlockedIslandSignalAsset, [this] { PlayFireworks(); });
    on(_enterInUnlockedIslandSignalAsset, [this] { EnterUnlockedIsland(); });
    on(_endIslandOverviewSignalAsset, [this] {
        _islandUnlockingView->ShowAllPathOnIsland(false);
        _boat->ForceMoveToIsland(_islandUnlockingView->IslandId);
    });
    on(_boatReactPortSignalAsset, [this] { _islandUnlockingView->ShowPlayerAvatar(true); });
    on(_endIslandUnlockSignalAsset, [this] { EndIslandUnlock(); });
}

void LabyrinthView::PlayFireworks() {
    if (!_unlockIslandFireworks) _unlockIslandFireworks = Copy(*_unlockIslandFireworksPrefab, object());
    PlaceAtOrigin(*_unlockIslandFireworks, _islandUnlockingView->object());
}

void LabyrinthView::EnterUnlockedIsland() {
    PlaceAtOrigin(_unlockIslandPlayableDirector->object(), _islandUnlockingView->object());
    _labyrinthService->SetCurrentIslandId(_islandUnlockingView->IslandId);
    _islandUnlockingView->ShowAllPathOnIsland(true);
}

void LabyrinthView::EndIslandUnlock() {
    if (const auto fireworks = std::exchange(_unlockIslandFireworks, nullptr)) fireworks->Destroy();
    _labyrinthService->IsUnlockIslandAnimation.Set(false);
    TryPlayUnlockAnimation();
}

} // namespace Korvane::Client
