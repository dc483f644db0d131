#pragma once
#include "client/combat/characters/CombatPresentationTeamsLoader.h"

/// The loaders of the scripted battles: a tap on a combatant selects no target.
namespace Korvane::Client {

using FtueCombatPresentationTeamsLoader = CombatPresentationTeamsLoaderBase;

/// The heroes show their ultimate charge, and flash when their cards are played.
class FtueHybridCombatPresentationTeamsLoader : public CombatPresentationTeamsLoaderBase {
public:
    FtueHybridCombatPresentationTeamsLoader(Ref<DungeonSettings> dungeonSettings,
                                            CharacterEffectsHandler& characterEffectsHandler)
        : CombatPresentationTeamsLoaderBase(std::move(dungeonSettings)),
          _characterEffectsHandler(characterEffectsHandler) {}

protected:
    std::shared_ptr<CharacterPresentation> CreateCharacterPresentation(SceneObject& spawnPoint, bool isPlayerTeam,
                                                                       Combat::CombatantState& combatant) override;

private:
    CharacterEffectsHandler& _characterEffectsHandler;
};

} // namespace Korvane::Client
