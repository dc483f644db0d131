#pragma once
#include "client/foundation/screens/UiBase.h"
#include "client/main/events/selector/EventCarouselView.h"
#include "client/main/profile/PlayerProfilePresenter.h"
#include "client/main/scene/MainSceneStates.h"
#include "client/widgets/controls/FeatureGatedButton.h"

namespace Korvane::Client {
class BattlePassService;
class IIslandService;
class InternetConnectionService;
class ITinyMessengerService;
class LabyrinthService;
class MapNodeService;

/// The header and the buttons over the map. It has three views, home, map and island, which follow the
/// `LabyrinthService`; the navigation buttons only change that service.
class MainScreen : public UiBaseOf<MainState> {
public:
    void Construct(LabyrinthService& labyrinth, const IIslandService& islands, InternetConnectionService& connection,
                   ITinyMessengerService& messenger, const BattlePassService& battlePass,
                   const MapNodeService& mapNodes);
    void Terminate() override;
    BOOST_DESCRIBE_CLASS(MainScreen, (UiBaseOf<MainState>), (), (),
                         (_hud, _playerProfile, _playerProfileButton, _heroCollectionButton, _shopButton, _gachaButton,
                          _settingsButton, _dailyQuestsButton, _battlePassButton, _globalLeaderboardButton,
                          _disabledButtons, _homeIslandButton, _homeMapButton, _mapHomeButton, _islandMapButton,
                          _islandHomeButton, _backButton, _homeIslandName, _wayOnBanners, _disableObjectsOnHomeView,
                          _enableObjectsOnHomeView, _disableObjectsOnMapView, _enableObjectsOnMapView,
                          _disableObjectsOnIslandView, _enableObjectsOnIslandView, _featureLockedText,
                          _featureComingSoonText, _eventCarousel))

private:
    using Objects = std::vector<Ref<SceneObject>>;

    void InitializeInternal() override;
    void InitializeFeatureButtons();
    void InitializeFeatureButton(FeatureGatedButton& button, std::function<void()> open);
    void OnNotUnlocked(const FeatureGateModel& featureGate, vec3 position) const;
    Task<> OpenShop();
    void OpenBattlePass();
    Task<> OpenSettings();

    void InitializeNavigation();
    void GoBack();
    void GoToCorrectState();
    void ShowHomeIslandName();
    /// Marks the buttons to the map while the newest island has places to win and the player sees, or has as home,
    /// another one.
    void MarkWayOn() const;
    void SetWorldAmbience(bool isOn) const;

    LabyrinthService* _labyrinthService = nullptr;
    const IIslandService* _islandService = nullptr;
    InternetConnectionService* _internetConnectionService = nullptr;
    ITinyMessengerService* _messenger = nullptr;
    const BattlePassService* _battlePassService = nullptr;
    const MapNodeService* _mapNodeService = nullptr;

    Ref<SceneObject> _hud; // all that it shows; hidden while an island is being unlocked
    Ref<PlayerProfilePresenter> _playerProfile;
    Ref<FeatureGatedButton> _playerProfileButton, _heroCollectionButton, _shopButton, _gachaButton, _settingsButton,
        _dailyQuestsButton, _battlePassButton, _globalLeaderboardButton;
    std::vector<Ref<FeatureGatedButton>> _disabledButtons; // they only answer a tap while they are locked
    Ref<Button> _homeIslandButton, _homeMapButton, _mapHomeButton, _islandMapButton, _islandHomeButton, _backButton;
    Ref<Label> _homeIslandName;
    Objects _wayOnBanners;
    Ref<EventCarouselView> _eventCarousel;
    Objects _disableObjectsOnHomeView, _enableObjectsOnHomeView, _disableObjectsOnMapView, _enableObjectsOnMapView,
        _disableObjectsOnIslandView, _enableObjectsOnIslandView;
    std::string _featureLockedText = "<FEATURE_NAME> unlocked at level <REQUIRED_LEVEL>!";
    std::string _featureComingSoonText = "Coming Soon";

    std::vector<Subscription> _labyrinthChanges;
    Subscription _backKey;
    bool _lastInteractionWasOnHome = true; // where the back button leads
};

} // namespace Korvane::Client
