#include "client/heroes/screen/HeroScreen.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/foundation/text/Presentation.h"
#include "client/heroes/mastery/MasteryView.h"
#include "client/heroes/screen/HeroScreenInformationDialog.h"
#include "client/heroes/screen/HeroScreenPromotePresenter.h"
#include "client/heroes/screen/cards/CharacterColorCardView.h"
#include "client/heroes/screen/cards/HeroScreenAbilitiesViewContainer.h"
#include "client/heroes/screen/level_up/HeroLevelUpView.h"
#include "client/presentation/cards/CardView.h"
#include "client/presentation/fighters/CharacterView.h"
#include "client/presentation/studio/PhotoStudio.h"
#include "client/presentation/studio/presenters/PhotoStudioCharacterViewPresenter.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "client/services/profile/PlayerProfileModel.h"
#include "client/services/progression/Ascension.h"
#include "client/services/roster/ICharacterService.h"
#include "common/tasks/Waits.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/BlueprintClients.h"
#include <boost/algorithm/string/case_conv.hpp>

namespace Korvane::Client {

void HeroScreen::Construct(ICharacterService& characterService, CardViewPoolAdapterFactory& cardPoolFactory,
                           GlobalStateService& globalStateService, IPlayerProfileService& playerProfileService,
                           const Gateway::ApiGatewayClient& apiGatewayClient) {
    _characterService = &characterService;
    _cardPoolFactory = &cardPoolFactory;
    _globalStateService = &globalStateService;
    _playerProfileService = &playerProfileService;
    _apiGatewayClient = &apiGatewayClient;
}

void HeroScreen::InitializeInternal() {
    _characterViewPresenter->Initialize(PhotoStudioType::Hero);
    _levelUpEffect = _characterViewPresenter->View().PhotoStudio()->object().GetInChildren<LevelUpEffect>(true);
    _tags.Initialize({_tagPower, _tagRace, _tagRole});
    _promotePresenter->Initialize();
    Listen(_promotePresenter->PromotionStarted, [this] { OnUpgradeRequested(); });
    Listen(_promotePresenter->Promoted, [this](bool success) { OnUpgradeDone(success, LevelUpEffect::Type::StarUp); });
    Listen(_buttonInfo->Clicked, [this] { OpenInformation(); });
    Listen(_masteryButton->Clicked, [this] { OpenMastery(); });
    RegisterCloseButton(*_backButton);
    RegisterHomeButton(*_homeButton);
}

/// Clears what an ascension left behind if the screen was covered in the middle of it.
void HeroScreen::Enabled() { object().Get<TimelinePlayer>()->Apply(*_ascensionTimeline, _ascensionTimeline->length); }

void HeroScreen::Show(std::optional<UiTransitionMode> transitionMode, Callback onDone) {
    _tags.Hide();
    _showRoutine.Stop();
    _showRoutine = Start(ShowHero());
    UiBase::Show(transitionMode, std::move(onDone));
}

void HeroScreen::Terminate() {
    StopAll();
    _combatantChanged = {};
    _characterViewPresenter->Terminate();
    if (_cardViewPoolAdapter) _cardViewPoolAdapter->Clear();
    UiBase::Terminate();
}

// ---- showing the hero

Routine HeroScreen::ShowHero() {
    _characterViewPresenter->Show(false);
    const bool isNew = !_cardViewPoolAdapter;
    SetUpHeroContext();
    if (isNew) co_await NextFrame(); // this one has built the screen, and a second large step would make it too long
    const bool isLoaded = co_await TryAwait(LoadHeroModel(), "[HeroScreen] The hero's model could not be loaded");
    _tags.Show(isLoaded ? _characterViewPresenter->CharacterView()->Data().Radius : 0);
    if (!_characterModel->IsUnlocked()) _tagPower->Hide();
    _characterViewPresenter->Show(isLoaded);
}

void HeroScreen::SetUpHeroContext() {
    _characterModel = _characterService->GetByCharacterId(_globalStateService->SelectedCharacterIdState.TryGet());
    if (!_characterModel) throw InvalidOperationException("No hero is selected.");
    // Also covers a step whose dialog or screen was closed before the answer came.
    _combatantChanged = _characterModel->PlayerCombatant.Changed.Subscribe([this](auto&&...) { ShowProgress(); });
    _heroLevelUpView->Initialize(
        *this,
        {.Started = [this] { OnUpgradeRequested(); },
         .Done = [this](bool success) { OnUpgradeDone(success, LevelUpEffect::Type::LevelUp); }},
        _characterModel, _playerProfileService->Model().Player().Level);
    if (!_cardViewPoolAdapter) CreateCards();
    ShowIdentity();
    ShowProgress();
}

void HeroScreen::CreateCards() {
    auto abilities =
        _apiGatewayClient->Blueprints().AbilityRepository->GetRange(_characterModel->Blueprint->ActiveAbilityIds);
    abilities.resize(std::min(abilities.size(), _cardAbilitiesTransforms.size()));
    std::ranges::stable_partition(abilities, [](const auto& ability) { return ability->Type != AbilityType::Special; });

    _cardViewPoolAdapter = _cardPoolFactory->Create(_cardViewPrefab, {_characterModel});
    std::vector<Ref<CardView>> cards;
    for (const auto& ability : abilities) {
        auto& card = _cardViewPoolAdapter->Get(ability->Id, ability->SubType, ability->Type == AbilityType::Special,
                                               *_cardAbilitiesTransforms[cards.size()]);
        card.DisableCardInteraction();
        card.DisableUltimateVisualEffects();
        cards.push_back(card);
    }
    _heroScreenAbilitiesViewContainer->Init(std::move(cards));
}

void HeroScreen::ShowIdentity() const {
    const auto& hero = *_characterModel->Blueprint;
    const auto& attributes = hero.HeroAttributes.value();
    _heroName->text = hero.Name;
    _heroRarity->text = boost::to_upper_copy(std::string(NameOf(attributes.Rarity)));
    _rarityBanner->sprite = _raritySprites.at(attributes.Rarity);
    _heroTeam->text = GetTeamTag(*_characterModel);
    _tagRace->SetText(std::string(NameOf(hero.Race)));
    _tagRace->SetRaceImage(NameOf(hero.Race));
    _tagRole->SetText(std::string(NameOf(attributes.Role)));
    _tagRole->SetRoleImage(NameOf(attributes.Role));
    _characterColorCardView->Initialize(hero.BaseColor);
}

void HeroScreen::ShowProgress() const {
    const auto& combatant = _characterModel->PlayerCombatant.Value();
    const bool isOwned = _characterModel->IsUnlocked();
    if (isOwned) _tagPower->SetText(ToPresentation(combatant->Power));
    _buttonInfo->interactable = _buttonWeaponUpgrade->interactable = isOwned;
    _heroLevelUpView->object().SetActive(isOwned);
    _lockedNotice->SetActive(!isOwned);
    _masteryButton->object().SetActive(isOwned &&
                                       !_characterService->Ascension().IsAtMaxAscensionTier(combatant->AscensionTier));
    _promotePresenter->Set(_characterModel);
}

Task<> HeroScreen::LoadHeroModel() {
    const auto& combatant = _characterModel->PlayerCombatant.Value();
    const auto color = combatant ? combatant->Color : _characterModel->Blueprint->BaseColor;
    _levelUpEffect->SetColor(color);
    co_await _characterViewPresenter->SetAsync(_characterModel->Blueprint->AssetId, color);
}

// ---- dialogs and upgrades

void HeroScreen::OpenInformation() {
    uiService().CreateAndShow<HeroScreenInformationDialog>(UiId::HeroScreenInfoDialog, {}, *this).Set(*_characterModel);
}

void HeroScreen::OpenMastery() {
    auto& dialog = uiService().CreateAndShow<MasteryView>(UiId::MasteryDialog);
    dialog.Initialize(_characterModel, {*this, [this] { Start(PlayUpgradeAnimation(LevelUpEffect::Type::Ascend)); }});
}

void HeroScreen::OnUpgradeRequested() {
    ++_runningUpgrades;
    _backButton->interactable = _homeButton->interactable = false;
}

void HeroScreen::OnUpgradeDone(bool success, LevelUpEffect::Type type) {
    _backButton->interactable = _homeButton->interactable = --_runningUpgrades == 0;
    if (success) Start(PlayUpgradeAnimation(type));
}

Routine HeroScreen::PlayUpgradeAnimation(LevelUpEffect::Type type) {
    while (_showRoutine.running()) co_await NextFrame();
    if (hidden() || object().destroyed()) co_return;
    if (const auto& view = _characterViewPresenter->CharacterView())
        view->TriggerAnimation(_heroLevelUpView->UpdateAnimation());
    if (type == LevelUpEffect::Type::StarUp) _promotePresenter->PlayEffect();
    if (type == LevelUpEffect::Type::Ascend) object().Get<TimelinePlayer>()->Play(_ascensionTimeline);
    AudioWrapper::Instance().PostEvent("ui_cha_levelup");
    _levelUpEffect->LevelUp(type);
}

} // namespace Korvane::Client
