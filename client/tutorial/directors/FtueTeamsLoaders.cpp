/*
 * Lets the base loader build the presentation of a combatant in a scripted Hybrid battle, then
 * adds the ultimate counter and the effects registration for heroes.
 */
#include "client/tutorial/directors/FtueTeamsLoaders.h"
#include "client/combat/characters/CharacterEffectsHandler.h"
#include "client/combat/characters/CharacterPresentation.h"
#include "client/combat_hud/bars/CharacterBar.h"

namespace Korvane::Client {

std::shared_ptr<CharacterPresentation>
FtueHybridCombatPresentationTeamsLoader::CreateCharacterPresentation(SceneObject& spawnPoint, bool isPlayerTeam,
                                                                     Combat::CombatantState& combatant) {
    auto presentation =
        CombatPresentationTeamsLoaderBase::CreateCharacterPresentation(spawnPoint, isPlayerTeam, combatant);
    // Enemies stop here, so this loader registers the player's team alone with the effects
    // handler.
    if (!isPlayerTeam) return presentation;
    presentation->HealthBar->ShowUltimateCounter(true);
    _characterEffectsHandler.AddCombatant(combatant, *presentation);
    return presentation;
}

} // namespace Korvane::Client
