/*
 * Fills two separate pieces of a contestant's profile: the dialog with name, score and avatar, and
 * a card for one hero. The dialog shows the values of its state as they are. The card needs
 * Construct before Init, because Init reads the asset loader for the background and starts a
 * portrait load that uses the icon loader.
 */
#include "client/main/leaderboards/dialogs/LeaderboardPublicPlayerProfileDialog.h"
#include "client/presentation/heroes/IconLoaders.h"
#include "client/services/roster/CharacterModel.h"
#include "common/checks/Checks.h"

namespace Korvane::Client {

void LeaderboardPublicPlayerProfileDialog::Init(const LeaderboardPublicPlayerProfileState& player, bool isRaidBoss) {
    RegisterCloseButton(*_closeDialogButton);
    _playerName->text = player.PlayerName;
    _playerScore->text = player.PlayerScore;
    _playerAvatar->sprite = player.PlayerAvatar;
    _playerTeamTitle->text = isRaidBoss ? PlayerTeamTitleRaidBoss : PlayerTeamTitle;
}

void LeaderboardPublicPlayerProfileTeamCharacter::Construct(ICharacterIconLoader& icons,
                                                            const IHeroCollectionListItemAssetLoader& assets) {
    _characterIconLoader = &icons;
    _assets = &assets;
}

void LeaderboardPublicPlayerProfileTeamCharacter::Init(const CharacterModel& characterModel, int stars,
                                                       int combatRating) {
    // The combatant supplies the color, so it is checked before any widget is changed.
    const auto color = VerifyNotNull(characterModel.PlayerCombatant.Value(), "characterModel")->Color;
    _background->sprite = _assets->Load()->GetItemBackground(color);
    _starsBar->Initialize();
    _starsBar->SetProgress(stars);
    _starsBar->object().SetActive(true);
    _combatLevel->text = std::to_string(combatRating);
    // The portrait arrives later, when the rest of the card is already set.
    Start(LoadPortrait(characterModel.Blueprint->AssetId));
}

// The id is taken by value so that the routine owns it across the wait.
Routine LeaderboardPublicPlayerProfileTeamCharacter::LoadPortrait(std::string assetId) {
    _characterImage->sprite = co_await _characterIconLoader->LoadAsync(assetId);
}

} // namespace Korvane::Client
