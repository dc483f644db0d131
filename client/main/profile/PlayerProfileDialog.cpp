/*
 * Fills the profile screen from two sources: the collection's figures come from the character
 * service at once, while the team comes from the gateway after a wait. InitializeInternal prepares
 * the screen and starts the header's presenter; each Show then refreshes the figures and starts a
 * new team request. The hero items are borrowed from a pool and go back before new ones are taken,
 * and again on Terminate.
 */
#include "client/main/profile/PlayerProfileDialog.h"
#include "client/foundation/objects/GameObjectPoolService.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/foundation/text/Presentation.h"
#include "client/foundation/text/TextFormat.h"
#include "client/heroes/collection/HeroCollectionListItem.h"
#include "client/platform/adapters/ISessionAdapter.h"
#include "client/services/progression/LevelingUp.h"
#include "client/services/roster/ICharacterService.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/clients/PlayerClients.h"

namespace Korvane::Client {

void PlayerProfileDialog::Construct(const IGameObjectPoolService& pools, const ICharacterService& characters,
                                    const IVantorService& platform, const Gateway::ApiGatewayClient& gateway) {
    _pools = &pools;
    _characterService = &characters;
    _vantorService = &platform;
    _apiGatewayClient = &gateway;
}

void PlayerProfileDialog::InitializeInternal() {
    RegisterCloseButton(*_closeButton);
    Listen(_nameChangeButton->Clicked, [this] { uiService().CreateAndShow(UiId::PlayerNameChange); });
    // The label's own text is the pattern. ShowCollection overwrites it, so it must be saved
    // before the first Show.
    _collectionFormatting = _collectionCountText->text;
    _profilePresenter->Initialize();
}

void PlayerProfileDialog::Show(std::optional<UiTransitionMode> transitionMode, Callback onDone) {
    ShowCollection();
    _customerIdText->text = CustomerIdOf(*_vantorService);
    // An older request that is still waiting could otherwise finish after the new one and put its
    // team on the screen.
    _teamRequest.Stop();
    _teamRequest = Start(ShowTeam());
    UiBase::Show(transitionMode, std::move(onDone));
}

void PlayerProfileDialog::Terminate() {
    // Stopped first, or a late answer could take items from the pool after the others had been
    // returned.
    _teamRequest.Stop();
    ReturnHeroItems();
    _profilePresenter->Terminate();
    UiBase::Terminate();
}

void PlayerProfileDialog::ShowCollection() {
    const auto heroes = _characterService->GetHeroes();
    int unlocked = 0, atMaxLevel = 0;
    for (const auto& hero : heroes) {
        // Locked heroes count only toward the total: with 40 heroes, 12 of them unlocked, the
        // pattern receives "12" and "40".
        if (!hero->IsUnlocked()) continue;
        ++unlocked;
        atMaxLevel += _characterService->LevelingUp().IsAtMaxLevel(hero->PlayerCombatant.Value()->Level);
    }
    _collectionPowerText->text = ToPresentation(_characterService->GetCollectionPower());
    _collectionCountText->text =
        FormatText(_collectionFormatting, {std::to_string(unlocked), std::to_string(heroes.size())});
    _maxRankText->text = ToPresentation(atMaxLevel);
}

Routine PlayerProfileDialog::ShowTeam() {
    const auto teams = co_await _apiGatewayClient->PlayerTeam().GetAsync();
    // Only the first team is used. Ids without a matching hero are left out, and without a team
    // the list stays empty, which clears the items below.
    CharacterModels team;
    if (!teams.empty())
        for (const auto& id : teams.front()->CombatantIds)
            if (auto hero = _characterService->GetByCombatantId(id)) team.push_back(std::move(hero));

    _teamPowerText->text = ToPresentation(_characterService->CalculateCombinedPower(team));
    // The old items stay visible during the wait and go back just before the new ones are taken.
    ReturnHeroItems();
    for (const auto& hero : team) {
        _playerTeamListItem.push_back(_pools->GetObject<HeroCollectionListItem>("", _heroTeamContainer));
        _playerTeamListItem.back()->Show(hero);
    }
}

// The exchange empties the list, so a second call cannot return the same items again.
void PlayerProfileDialog::ReturnHeroItems() { ReturnAllPoolables(std::exchange(_playerTeamListItem, {})); }

} // namespace Korvane::Client
