#include "client/map/preparation/BattlePreparationScreen.h"
#include "client/foundation/scenes/ISceneService.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/foundation/time/IDateTimeService.h"
#include "client/presentation/audio/AudioEventArgs.h"
#include "client/services/nodes/MapNodeService.h"
#include "client/services/roster/TeamFitting.h"
#include "client/widgets/messages/ExpiredEventPopup.h"
#include "client/widgets/messages/TextMessage.h"
#include "common/checks/Checks.h"
#include "engine/animation/tween/Tween.h"

namespace Korvane::Client {

// The reasons for which the ready button is locked.
static constexpr const char *ReadyButtonLockKey = "TeamCharactersLoading", *TeamNotSavedLockKey = "TeamNotSaved",
                            *NoFittingHeroLockKey = "NoFittingHero", *NoPlaysLeftLockKey = "NoPlaysLeft",
                            *BattleStartedLockKey = "BattleStarted";

static constexpr auto ListPositionY = SubField{&Transform::position, &vec3::y};

void BattlePreparationScreen::Construct(DungeonService& dungeonService, ICharacterService& characterService,
                                        TeamService& teamService, GlobalStateService& globalStateService,
                                        MapNodeService& mapNodeService, ISceneService& sceneService,
                                        const IDateTimeService& dateTimeService) {
    _dungeonService = &dungeonService;
    _characterService = &characterService;
    _teamService = &teamService;
    _globalStateService = &globalStateService;
    _mapNodeService = &mapNodeService;
    _sceneService = &sceneService;
    _dateTimeService = &dateTimeService;
}

void BattlePreparationScreen::InitializeInternal() {
    _dungeon = _dungeonService->Get(State().DungeonId);
    _requirementMatchingCharacters = GetRequirementMatchingHeroes(*_dungeon, *_characterService);
    _dungeonPresenter->Set(*_dungeon);
    _landscape->Show(_mapNodeService->Get(State().DungeonId)->Blueprint->IslandId);
    _entryRequirementsPresenter->Initialize(_dungeon->Requirements);

    _readyButton->Initialize([this] { OnReadyButtonClicked(); });
    _readyButton->Set(_dungeon);
    FollowDailyLimit();
    RegisterCloseButton(*_backButton);
    RegisterHomeButton(*_homeButton);
    Listen(_background->Clicked, [this](auto&) { ClearSelection(); });

    _collectionList->Initialize([this](const auto& hero) { OnCollectionItemClicked(hero); });
    _collectionList->Set(GetValidCharacters(_dungeon->Requirements));
    _collectionList->Show(false);
    _teamPresenter->Initialize([this](int slotIndex) { OnTeamSlotClicked(slotIndex); },
                               [this](bool value) { OnTeamIsFullyLoadedChanged(value); });
    _readyButton->Lock(ReadyButtonLockKey);
    if (const auto fitting = SetSelectedTeam(State().SelectedTeam); fitting.done())
        fitting.Result(); // requirements that no team can meet keep the screen from opening
    PostFullscreenPopupAudioEvent("Battle Preperation");
}

void BattlePreparationScreen::Terminate() {
    EndCoroutines();
    _teamChanged.End();
    _teamPresenter->Terminate();
    _readyButton->Terminate();
    _collectionList->Terminate();
    _entryRequirementsPresenter->Terminate();
    PostFullscreenPopupAudioEvent("");
    UiBase::Terminate();
}

void BattlePreparationScreen::FollowDailyLimit() {
    const auto node = _mapNodeService->Get(State().DungeonId);
    const auto update = [this, &node = *node] {
        _dungeonDailyLimitView->SetDailyLimit(node.RemainingDailyCount);
        _readyButton->SetLocked(NoPlaysLeftLockKey, !node.HasPlaysLeft());
    };
    Listen(node->RemainingDailyCount.Changed, [update](auto&, auto&) { update(); });
    update();
    UpdateCountsOfNewDay();
}

void BattlePreparationScreen::UpdateCountsOfNewDay() {
    constexpr std::chrono::seconds Pause(10);
    const auto now = _dateTimeService->CurrentUtcTime();
    if (now.Date() == _countsUpdated.Date() && now < _countsUpdated + Pause) return;
    _countsUpdated = now;
    _mapNodeService->UpdateCountsOfNewDayAsync();
}

void BattlePreparationScreen::OnTeamIsFullyLoadedChanged(bool value) const {
    _backButton->interactable = _homeButton->interactable = value;
    _readyButton->SetLocked(ReadyButtonLockKey, !value);
}

void BattlePreparationScreen::OnReadyButtonClicked() {
    if (State().EventEnd && _dateTimeService->CurrentUtcTime() >= *State().EventEnd)
        return ShowExpiredEventPopup(uiService());
    _readyButton->Lock(BattleStartedLockKey);
    _globalStateService->CurrentDungeonIdState.Update(State().DungeonId);
    _globalStateService->PlayerTeamIdState.Update(_selectedTeam->Team()->Id);
    uiService().CreateAndShow(UiId::LoadingOverlay, {}, {}, {*this, [this] { GoToBattle(); }});
}

void BattlePreparationScreen::GoToBattle() const {
    _sceneService->LoadScene(SceneNames::GetCorrectCombatScene());
    uiService().CloseAllExceptCurrent();
}

// ---- the team

Task<> BattlePreparationScreen::SetSelectedTeam(std::optional<Guid> teamId) {
    _saveBlocker->SetActive(true);
    co_await _teamService->Saved(); // the player may have left this screen meanwhile
    _saveBlocker->SetActive(false);
    _selectedTeam = teamId ? co_await _teamService->Get(*teamId) : _teamService->GetPlayerTeam();
    const auto& savedHeroes = VerifyNotNull(_selectedTeam, "team")->Characters();
    auto heroes = FitTeam(GetTeamWithRequiredHeroes(_requirementMatchingCharacters, savedHeroes),
                          _dungeon->Requirements, *_characterService, _dungeonService->EntryRequirementsValidator);
    OnTeamIsFullyLoadedChanged(true); // until a slot reports otherwise
    if (heroes.empty()) {
        _readyButton->Lock(NoFittingHeroLockKey);
    } else {
        _readyButton->Lock(TeamNotSavedLockKey);
        _teamPresenter->ShowHeroes(heroes); // the gateway may take a while
        OnTeamCharactersChanged(heroes);
        co_await SaveTeam(std::move(heroes));
        _readyButton->Unlock(TeamNotSavedLockKey);
    }

    _teamPresenter->SetTeam(*_selectedTeam);
    _teamChanged = _selectedTeam->CharactersChanged.Subscribe(
        [this](auto&, const auto& current) { OnTeamCharactersChanged(current); });
    OnTeamCharactersChanged(_selectedTeam->Characters());
    SetSelectedSlot(State().SelectedSlot);
}

Task<> BattlePreparationScreen::SaveTeam(CharacterModels heroes) {
    _saveBlocker->SetActive(true);
    co_await TryAwait(_teamService->SetCharactersInTeam(_selectedTeam, std::move(heroes)),
                      "[BattlePreparationScreen] The team could not be saved");
    _saveBlocker->SetActive(false);
}

void BattlePreparationScreen::SetCharacter(std::shared_ptr<CharacterModel> hero, int slotIndex) {
    auto heroes = _selectedTeam->Characters();
    if (slotIndex < std::ssize(heroes))
        heroes[slotIndex] = std::move(hero);
    else
        heroes.push_back(std::move(hero));
    SaveTeam(std::move(heroes));
}

void BattlePreparationScreen::OnTeamCharactersChanged(const CharacterModels& heroes) const {
    _dungeonService->ValidateRequirements(*_dungeon, heroes);
    _teamPresenter->SetRequired(_requirementMatchingCharacters);
    const auto leader = heroes.empty() ? nullptr : heroes[LeaderIndex];
    _landingAbilityView->Set(leader ? leader->Blueprint->LandingAbilityId : Guid());
}

CharacterModels BattlePreparationScreen::GetValidCharacters(const EntryRequirementsModels& requirements) const {
    return GetFittingHeroes(requirements, *_characterService, _dungeonService->EntryRequirementsValidator);
}

std::shared_ptr<CharacterModel> BattlePreparationScreen::HeroAt(int slotIndex) const {
    return _selectedTeam && slotIndex < std::ssize(_selectedTeam->Characters()) ? _selectedTeam->Characters()[slotIndex]
                                                                                : nullptr;
}

bool BattlePreparationScreen::HoldsRequiredHero(int slotIndex) const {
    const auto* requirement = FindRequirement(_requirementMatchingCharacters, HeroAt(slotIndex));
    return requirement && requirement->TagType == DungeonRequirementTagType::SpecificHero;
}

// ---- the selection

void BattlePreparationScreen::OnTeamSlotClicked(int slotIndex) {
    if (State().SelectedSlot >= 0) {
        if (CanSwapSlots(slotIndex)) SwapSlots(slotIndex);
        ClearSelection();
    } else if (!HeroAt(slotIndex)) {
        ShowTextMessage(*this, _missingHeroesText, _teamPresenter->GetItemPosition(slotIndex));
    } else if (HoldsRequiredHero(slotIndex)) {
        ShowTextMessage(*this, "Required hero!", _teamPresenter->GetItemPosition(slotIndex));
    } else {
        SetSelectedSlot(slotIndex);
    }
}

void BattlePreparationScreen::OnCollectionItemClicked(const std::shared_ptr<CharacterModel>& hero) {
    if (State().SelectedSlot < 0) return; // the list is sliding out
    SetCharacter(hero, State().SelectedSlot);
    ClearSelection();
}

bool BattlePreparationScreen::CanSwapSlots(int slotIndex) const {
    const int selected = State().SelectedSlot;
    return slotIndex != selected && HeroAt(selected) && HeroAt(slotIndex) && !HoldsRequiredHero(slotIndex);
}

void BattlePreparationScreen::SwapSlots(int slotIndex) {
    auto heroes = _selectedTeam->Characters();
    std::swap(heroes[State().SelectedSlot], heroes[slotIndex]);
    SaveTeam(std::move(heroes));
}

void BattlePreparationScreen::SetSelectedSlot(int slotIndex) {
    if (slotIndex < 0 || slotIndex > std::ssize(_selectedTeam->Characters())) return ClearSelection();
    State().SelectedSlot = slotIndex;
    const auto hero = HeroAt(slotIndex);
    _teamPresenter->SetSelectedSlot(slotIndex, hero ? BattleSelectionType::Swap : BattleSelectionType::Empty);
    if (hero) _dungeonPresenter->SetSelectedHero(*hero);
    ShowCollection(hero);
}

void BattlePreparationScreen::ShowCollection(const std::shared_ptr<CharacterModel>& selectedHero) const {
    const auto* requirement = FindRequirement(_requirementMatchingCharacters, selectedHero);
    if (requirement && requirement->TagType != DungeonRequirementTagType::Unknown && requirement->RequirementModel)
        _collectionList->ShowSelectHeroes(GetValidCharacters({requirement->RequirementModel}));
    else
        _collectionList->ShowAllHeroes();
    _collectionList->HideHeroes(_selectedTeam->Characters());
    _collectionList->Show(true);

    auto& list = _collectionList->object();
    KillTweens(list);
    const bool animate = State().InTransition == UiTransitionMode::Animate;
    Tween::To(list, ListPositionY, 0, animate ? 0.17 : 0, {.ease = Ease::InCubic});
}

void BattlePreparationScreen::ClearSelection() {
    State().SelectedSlot = BattlePreparationScreenState::NoSlot;
    _teamPresenter->ClearSelection();
    _dungeonPresenter->ClearSelection();

    auto& list = _collectionList->object();
    KillTweens(list);
    Tween::To(list, ListPositionY, -list.rect().size.y, 0.35,
              {.ease = Ease::OutCubic, .completed = {list, [&list] { list.SetActive(false); }}});
}

} // namespace Korvane::Client
