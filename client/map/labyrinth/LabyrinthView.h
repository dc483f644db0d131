#pragma once
#include "client/map/labyrinth/LabyrinthViewBase.h"
#include "engine/assets/Asset.h"

namespace Engine {
class Camera;
class IDiContainerAdapter;
struct Signal;
class SignalReceiver;
class TimelinePlayer;
} // namespace Engine

namespace Korvane::Client {
class Cutscene;
struct CameraSettings;
struct GlobalStateService;
class LabyrinthBoatView;
class LabyrinthIslandView;
class LabyrinthPresenter;
class MoveCameraView;

/// The world map: the sea with a view and a pin for each campaign island, the home camera, the boat, and the sequence
/// that opens a new island. The main scene builds it anew each time it loads.
class LabyrinthView : public LabyrinthViewBase {
public:
    static constexpr const char* ResourcePath = "Labyrinth/LabyrinthView";

    void Construct(std::shared_ptr<LabyrinthPresenter> presenter, IDiContainerAdapter& diContainerAdapter,
                   IIslandService& islandService, const CameraSettings& cameraSettings,
                   LabyrinthService& labyrinthService, GlobalStateService& globalStateService);

    /// Takes over the scene's camera, which needs a `CameraBrain`.
    void Setup(Camera& labyrinthCamera);
    /// Builds the map with the current or home island on it, and starts the unlock sequence if one is due. A failure is
    /// logged, and the map stays as far as it was built.
    Task<> LoadLabyrinthScenesAsync();
    /// Tells what the victory that was just won has changed, if there is a cutscene about it, and opens the islands
    /// that have waited for its end.
    Routine PlayCutscene();

    void SetIslandsToUnlock(std::deque<std::string> islandIds) { _islandsToUnlock = std::move(islandIds); }
    /// Plays the unlock sequence for each queued island in turn. Returns false if none of them is on the map.
    bool TryPlayUnlockAnimation();

    BOOST_DESCRIBE_CLASS(LabyrinthView, (LabyrinthViewBase), (), (),
                         (_unlockIslandPlayableDirector, _signalReceiver, _goToIslandVirtualCamera,
                          _startIslandUnlockSignalAsset, _startMovingToIslandSignalAsset,
                          _reachIslandToUnlockSignalAsset, _playFireworksOnUnlockedIslandSignalAsset,
                          _enterInUnlockedIslandSignalAsset, _endIslandOverviewSignalAsset, _boatReactPortSignalAsset,
                          _endIslandUnlockSignalAsset, _unlockIslandFireworksPrefab))

private:
    void Created() override;
    Task<> Build();
    void SetNodes();
    void AddIsland(const LabyrinthNode& pin);
    Ref<LabyrinthIslandView> FindIslandView(const std::string& islandId) const;
    LabyrinthIslandView& HomeIslandView() const;

    Ref<Cutscene> CreateCutscene(const LabyrinthIslandView& island) const;

    void CreateExhibitionCamera();
    void PlaceExhibitionCamera();
    void SwitchExhibitionCamera();
    void OnExhibitionModeChange(bool current);

    void ListenToUnlockSignals();
    void PlayFireworks();
    void EnterUnlockedIsland();
    void EndIslandUnlock();

    Ref<TimelinePlayer> _unlockIslandPlayableDirector;
    Ref<SignalReceiver> _signalReceiver;
    Ref<SceneObject> _goToIslandVirtualCamera; // the rig of the camera that the timeline switches on
    std::shared_ptr<const Signal> _startIslandUnlockSignalAsset, _startMovingToIslandSignalAsset,
        _reachIslandToUnlockSignalAsset, _playFireworksOnUnlockedIslandSignalAsset, _enterInUnlockedIslandSignalAsset,
        _endIslandOverviewSignalAsset, _boatReactPortSignalAsset, _endIslandUnlockSignalAsset;
    Template<SceneObject> _unlockIslandFireworksPrefab;

    std::shared_ptr<LabyrinthPresenter> _presenter;
    IDiContainerAdapter* _diContainerAdapter = nullptr;
    IIslandService* _islandService = nullptr;
    const CameraSettings* _cameraSettings = nullptr;
    LabyrinthService* _labyrinthService = nullptr;
    GlobalStateService* _globalStateService = nullptr;

    Ref<MoveCameraView> _labyrinthCameraView;
    Ref<VirtualCamera> _exhibitionVirtualCamera;
    std::vector<Ref<LabyrinthIslandView>> _labyrinthIslandViews; // in campaign order
    Ref<LabyrinthBoatView> _boat;

    Ref<Cutscene> _cutscene; // covers the map until its end
    std::deque<std::string> _islandsToUnlock;
    Ref<LabyrinthIslandView> _islandUnlockingView;
    Ref<SceneObject> _unlockIslandFireworks;
};

} // namespace Korvane::Client
