#pragma once
#include "client/foundation/messages/TemporaryListeners.h"
#include "client/foundation/scenes/SceneBase.h"
#include "client/heroes/collection/MainSceneListItemPoolInitializer.h"
#include "client/heroes/rewards/RewardsViewState.h"

namespace Engine {
class Camera;
class IDiContainerAdapter;
} // namespace Engine

namespace Korvane::Client {
class EventService;
class FtueService;
class GoodbyeMessageLoader;
class IPlayerProfileService;
class IUiService;
class LabyrinthService;
class LabyrinthView;
class LostRewards;
class QualitySettingsService;
class StorePopups;
struct GlobalStateService;

struct MainSceneContext : SceneContext {};

/// The hub: the map, with the main screen over it. It is loaded after the start-up and after every battle.
class MainScene : public SceneBaseOf<MainSceneContext> {
public:
    void Construct(IUiService& uiService, ISignalBusAdapter& signals, EventService& events,
                   QualitySettingsService& quality, IPlayerProfileService& profile, LabyrinthService& labyrinth,
                   FtueService& tutorial, GoodbyeMessageLoader& goodbyeMessageLoader,
                   IDiContainerAdapter& diContainerAdapter, StorePopups& storePopups, GlobalStateService& globalState,
                   LostRewards& lostRewards);
    using SceneBaseOf::Initialize;
    Routine Initialize(std::shared_ptr<MainSceneContext> context) override;
    void Terminate() override;
    const MainSceneListItemPoolInitializer& GetMainSceneListItemPoolInitializer() const {
        return *_mainSceneListItemPoolInitializer;
    }
    BOOST_DESCRIBE_CLASS(MainScene, (SceneBaseOf<MainSceneContext>), (), (),
                         (_mainSceneListItemPoolInitializer, _activeCamera))

protected:
    /// Creates the map and ends when it is loaded, or has failed to.
    Routine BuildLabyrinth();
    /// Runs the tutorial's current behaviour if it is due and does not run already. A failure is logged.
    void ResumeTutorial();
    /// Closes the overlay that has covered the scene while it loaded.
    Task<> CloseCover();
    /// Raises the player's level as often as the experience allows, with one dialog for each level.
    Routine CheckPlayerProgress();

    IUiService* _uiService = nullptr;
    bool _isGameBooting = false; // this is the first main scene of the run

private:
    Task<> ShowStarCounterView(int rating);
    /// Shows at most one popup.
    Routine ShowFirstPopup();
    void OnRewardScreenClose(const OnRewardCloseSignal& signal);

    std::shared_ptr<const MainSceneListItemPoolInitializer> _mainSceneListItemPoolInitializer;
    Ref<Camera> _activeCamera;
    Ref<LabyrinthView> _labyrinthView;
    IDiContainerAdapter* _diContainerAdapter = nullptr;
    ISignalBusAdapter* _signalBusAdapter = nullptr;
    EventService* _events = nullptr;
    QualitySettingsService* _quality = nullptr;
    IPlayerProfileService* _profile = nullptr;
    LabyrinthService* _labyrinthService = nullptr;
    FtueService* _ftueService = nullptr;
    GoodbyeMessageLoader* _goodbyeMessageLoader = nullptr;
    LostRewards* _lostRewards = nullptr;
    StorePopups* _storePopups = nullptr;
    GlobalStateService* _globalState = nullptr;
    std::optional<TemporarySignalListener<OnRewardCloseSignal>> _rewardsClosed;
};

} // namespace Korvane::Client
