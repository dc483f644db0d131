/*
 * Drives the main screen from the labyrinth service's observable values. The navigation buttons
 * write the current island and the exhibition mode there, and the change events lead back to
 * `GoToCorrectState`, which picks the island, map or home view. A view change therefore takes the
 * same path whether it starts at a button or elsewhere. The feature buttons stand apart: each
 * opens its own screen, or answers with a text message when its gate refuses. The labyrinth
 * subscriptions are made on initialization and dropped in `Terminate`.
 */
#include "client/main/screen/MainScreen.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/messages/Messages.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/foundation/text/Presentation.h"
#include "client/foundation/time/InternetConnectionService.h"
#include "client/map/labyrinth/LabyrinthService.h"
#include "client/presentation/audio/AudioEventArgs.h"
#include "client/services/gates/FeatureGateService.h"
#include "client/services/islands/IslandService.h"
#include "client/services/nodes/MapNodeService.h"
#include "client/store/battlepass/dialog/BattlePassDialogView.h"
#include "client/store/shop/ShopFeedback.h"
#include "client/widgets/messages/TextMessage.h"
#include "engine/input/DoubleTap.h"
#include <boost/algorithm/string/replace.hpp>

namespace Korvane::Client {

void MainScreen::Construct(LabyrinthService& labyrinth, const IIslandService& islands,
                           InternetConnectionService& connection, ITinyMessengerService& messenger,
                           const BattlePassService& battlePass, const MapNodeService& mapNodes) {
    _labyrinthService = &labyrinth;
    _islandService = &islands;
    _internetConnectionService = &connection;
    _messenger = &messenger;
    _battlePassService = &battlePass;
    _mapNodeService = &mapNodes;
}

void MainScreen::InitializeInternal() {
    _playerProfile->Initialize();
    InitializeFeatureButtons();
    InitializeNavigation();
    _eventCarousel->Init();

    auto& labyrinth = *_labyrinthService;
    // Keeps each subscription for `Terminate` to drop, since the handlers capture this screen.
    const auto follow = [this](auto& event, auto handler) { _labyrinthChanges.push_back(event.Subscribe(handler)); };
    follow(labyrinth.CurrentIslandId.Changed, [this](auto&, auto&) { GoToCorrectState(); });
    follow(labyrinth.IsOnExhibitionMode.Changed, [this](bool, bool) { GoToCorrectState(); });
    follow(labyrinth.IsUnlockIslandAnimation.Changed, [this](bool, bool isPlaying) { _hud->SetActive(!isPlaying); });
    follow(labyrinth.ExhibitionIslandChanged, [this] { ShowHomeIslandName(); });
    // Applies the present value as well, so that the HUD is right if the screen starts while an
    // unlock is playing.
    _hud->SetActive(!labyrinth.IsUnlockIslandAnimation);
    // With no island current the screen starts on home. If an island is still current this sets
    // nothing, and the direct call to `GoToCorrectState` below chooses its view.
    if (labyrinth.CurrentIslandId.Value().empty()) labyrinth.IsOnExhibitionMode.Set(true);
    SetWorldAmbience(true);
    GoToCorrectState();
}

void MainScreen::Terminate() {
    SetWorldAmbience(false);
    _labyrinthChanges.clear();
    _playerProfile->Terminate();
    UiBase::Terminate();
}

// ---- features

void MainScreen::InitializeFeatureButtons() {
    const auto opens = [this](UiId id, Ref<UiBase> parent = {}) {
        return [this, id, parent] { uiService().CreateAndShow(id, {}, parent); };
    };
    InitializeFeatureButton(*_heroCollectionButton, opens(UiId::HeroCollectionScreen, *this));
    InitializeFeatureButton(*_shopButton, [this] { OpenShop(); });
    InitializeFeatureButton(*_playerProfileButton, opens(UiId::PlayerProfileDialog, *this));
    InitializeFeatureButton(*_gachaButton, opens(UiId::GachasMainScreen, *this));
    InitializeFeatureButton(*_settingsButton, [this] { OpenSettings(); });
    InitializeFeatureButton(*_globalLeaderboardButton, opens(UiId::LeaderboardDialog));
    InitializeFeatureButton(*_dailyQuestsButton, opens(UiId::DailyQuestDialog));
    InitializeFeatureButton(*_battlePassButton, [this] { OpenBattlePass(); });
    for (const auto& button : _disabledButtons) InitializeFeatureButton(*button, {});
}

void MainScreen::InitializeFeatureButton(FeatureGatedButton& button, std::function<void()> open) {
    // The position is worked out at the tap and not here, so the message appears at the button's
    // center wherever the layout has put it by then.
    button.Initialize(std::move(open), [this, &object = button.object()](const FeatureGateModel& gate) {
        OnNotUnlocked(gate, object.ToWorld(vec3(object.rect().center(), 0)));
    });
}

// Every state other than `Locked` gets the coming-soon text. For a locked feature the placeholders
// are replaced in a copy of the template: with the default text, a feature named Arena that needs
// level 5 gives "Arena unlocked at level 5!".
void MainScreen::OnNotUnlocked(const FeatureGateModel& featureGate, vec3 position) const {
    if (featureGate.State != FeatureGateState::Locked) return ShowTextMessage(*this, _featureComingSoonText, position);
    auto message = _featureLockedText;
    boost::replace_all(message, "<REQUIRED_LEVEL>", ToPresentation(featureGate.Blueprint.PlayerLevel));
    boost::replace_all(message, "<FEATURE_NAME>", featureGate.Blueprint.Name);
    ShowTextMessage(*this, message, position);
}

Task<> MainScreen::OpenShop() {
    // Taken before the spinner appears, to tell after the wait whether the player is still on the
    // same screen.
    const auto topmost = uiService().Current();
    std::optional<UiBaseDisplay> spinner(UiId::ShortSpinnerOverlay);
    const bool isOnline = co_await _internetConnectionService->CheckInternetConnection();
    // The spinner has to go before `Current` is compared, or it could itself count as the topmost
    // screen.
    spinner.reset();
    if (uiService().Current() != topmost) co_return; // the player has gone elsewhere meanwhile
    if (isOnline)
        uiService().CreateAndShow(UiId::ShopScreen, {}, *this);
    else
        ShowNetworkErrorPopup(uiService());
}

void MainScreen::OpenBattlePass() {
    // Without a current battle pass the tap does nothing.
    if (!_battlePassService->GetCurrentBattlePass()) return;
    auto& dialog = uiService().Create<BattlePassDialogView>(UiId::BattlePass);
    dialog.Initialize("Main Screen Button");
    dialog.Show();
}

Task<> MainScreen::OpenSettings() {
    // The button is hidden for as long as the dialog is open; the coroutine resumes once it has
    // closed and shows the button again.
    const auto closed = uiService().CreateAndShow(UiId::SettingsDialog, {}, *this).Closed();
    _settingsButton->object().SetActive(false);
    co_await closed;
    _settingsButton->object().SetActive(true);
}

// ---- views

/// The order of the two changes matters: the map's camera reacts to each.
void MainScreen::InitializeNavigation() {
    auto& labyrinth = *_labyrinthService;
    // While an island is current the mode does not decide the view. Setting it first therefore
    // picks the target, and clearing the id then makes the switch.
    const auto leaveIsland = [&labyrinth](bool toHome) {
        labyrinth.IsOnExhibitionMode.Set(toHome);
        labyrinth.SetCurrentIslandId("");
    };
    // The flag is read at the click. It holds the last view outside an island, so going from the
    // map to an island and back leads to the map again, not home.
    Listen(_backButton->Clicked, [this, leaveIsland] { leaveIsland(_lastInteractionWasOnHome); });
    for (const auto& button : {_homeMapButton, _islandMapButton})
        Listen(button->Clicked, [leaveIsland] { leaveIsland(false); });
    for (const auto& button : {_mapHomeButton, _islandHomeButton})
        Listen(button->Clicked, [&labyrinth] {
            // Here the id is cleared first, the reverse of `leaveIsland`. From the map it is empty
            // already, and the mode alone leads home.
            labyrinth.SetCurrentIslandId("");
            labyrinth.IsOnExhibitionMode.Set(true);
        });
    _backKey = _messenger->Subscribe<ButtonEventMessage>([this](const ButtonEventMessage& pressed) {
        if (pressed.Id == ButtonIds::GoBack) GoBack();
    });
    Listen(_homeIslandButton->Clicked, [&labyrinth] {
        // The island is entered before exhibition mode ends. The other way round there would be a
        // moment with no island and no exhibition, which selects the map view.
        labyrinth.SetCurrentIslandId(labyrinth.GetExhibitionIslandId());
        labyrinth.IsOnExhibitionMode.Set(false);
    });
}

/// Does what the view's own button does. Home has none.
void MainScreen::GoBack() {
    // Being active in the scene tells which view is shown. Raising `Clicked` runs the same
    // subscribers as a tap, so the key needs no navigation logic of its own.
    for (const auto& button : {_backButton, _mapHomeButton})
        if (button->object().ActiveInScene()) return button->Clicked();
}

static void SwitchView(const std::vector<Ref<SceneObject>>& hidden, const std::vector<Ref<SceneObject>>& shown) {
    // Hiding comes first, so an object that is in both lists ends up visible.
    for (const auto& object : hidden) object->SetActive(false);
    for (const auto& object : shown) {
        // Meant to keep the second tap of a double tap from landing on something that has only
        // just appeared. Objects that are already on were there before and need no such guard.
        if (!object->active()) IgnoreDoubleTap(*object);
        object->SetActive(true);
    }
}

void MainScreen::GoToCorrectState() {
    // Comes first because the branches below return early, and the banners need updating in each
    // view.
    MarkWayOn();
    if (const auto& islandId = _labyrinthService->CurrentIslandId.Value(); !islandId.empty()) {
        // A change of the mode also leads here, so this event can be posted again for the same
        // island.
        AudioWrapper::Instance().PostEventArgs("OnIslandChangeAudioEvent",
                                               LoadIslandAudioEventArgs{_islandService->Get(islandId)->AssetsId});
        return SwitchView(_disableObjectsOnIslandView, _enableObjectsOnIslandView);
    }
    // Reached only outside an island, which is how the back button's target survives a visit to
    // one.
    _lastInteractionWasOnHome = _labyrinthService->IsOnExhibitionMode;
    if (!_lastInteractionWasOnHome) return SwitchView(_disableObjectsOnMapView, _enableObjectsOnMapView);
    ShowHomeIslandName();
    SwitchView(_disableObjectsOnHomeView, _enableObjectsOnHomeView);
}

void MainScreen::ShowHomeIslandName() {
    _homeIslandName->text = _islandService->Get(_labyrinthService->GetExhibitionIslandId())->Name;
}

void MainScreen::MarkWayOn() const {
    const auto& current = _labyrinthService->CurrentIslandId.Value();
    // On the map and at home no island is current, and the home island counts as the one reached.
    const auto reached = current.empty() ? _labyrinthService->GetExhibitionIslandId() : current;
    const auto newest = _labyrinthService->GetNewestIsland();
    // The newest island may be missing, so it is tested first. If home is A and the newest island
    // B still has one unresolved node, the banners show; they go once B is entered, or once all
    // its nodes are resolved.
    const bool leadsOn = newest && newest->Id != reached &&
                         std::ranges::any_of(_mapNodeService->GetRange(newest->MapNodeIds),
                                             [](const auto& node) { return !node->Resolved; });
    for (const auto& banner : _wayOnBanners) banner->SetActive(leadsOn);
}

void MainScreen::SetWorldAmbience(bool isOn) const {
    AudioWrapper::Instance().PostEventArgs("OnWorldAmbienceAudioEvent",
                                           LoadIslandAudioEventArgs{_labyrinthService->CurrentIslandId, isOn});
}

} // namespace Korvane::Client
