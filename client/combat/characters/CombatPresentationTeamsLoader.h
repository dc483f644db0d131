#pragma once
#include "client/combat/scene/DungeonSettings.h"
#include "combat_engine/state/CombatantState.h"
#include <span>

namespace Korvane::Client {
class CharacterEffectsHandler;
class CharacterPresentation;
class CombatTargets;

/// Creates the combatants' presentations on their spawn points and stores them in the combatants' metadata.
class CombatPresentationTeamsLoaderBase {
public:
    using Presentations = std::vector<std::shared_ptr<CharacterPresentation>>;
    using SpawnPoints = std::span<const Ref<SceneObject>>;

    explicit CombatPresentationTeamsLoaderBase(Ref<DungeonSettings> dungeonSettings)
        : _dungeonSettings(std::move(dungeonSettings)) {}
    virtual ~CombatPresentationTeamsLoaderBase() = default;

    // All throw if there are too few spawn points, or if a combatant has been loaded before.
    /// The largest hero stands in front.
    Presentations LoadPlayers(const Combat::CombatantList& players);
    /// In list order.
    Presentations LoadEnemies(const Combat::CombatantList& npcs);
    Presentations LoadAll(const Combat::CombatantList& players, const Combat::CombatantList& npcs);

    /// Terminates every presentation that it has created.
    void Terminate();

protected:
    virtual std::shared_ptr<CharacterPresentation>
    CreateCharacterPresentation(SceneObject& spawnPoint, bool isPlayerTeam, Combat::CombatantState& combatant);

private:
    Presentations LoadTeam(const Combat::CombatantList& combatants, SpawnPoints spawns, bool isPlayerTeam);

    const Ref<DungeonSettings> _dungeonSettings;
    Presentations _loaded;
};

/// A tap on a combatant selects it as the target, and a long press is reported.
class CombatPresentationTeamsLoader : public CombatPresentationTeamsLoaderBase {
public:
    using LongPressHandler = std::function<void(const Combat::CombatantState&)>;
    CombatPresentationTeamsLoader(Ref<DungeonSettings> dungeonSettings, CombatTargets& targets,
                                  LongPressHandler onLongPress)
        : CombatPresentationTeamsLoaderBase(std::move(dungeonSettings)), _targets(targets),
          _onLongPress(std::move(onLongPress)) {}

protected:
    std::shared_ptr<CharacterPresentation> CreateCharacterPresentation(SceneObject& spawnPoint, bool isPlayerTeam,
                                                                       Combat::CombatantState& combatant) override;

private:
    CombatTargets& _targets;
    const LongPressHandler _onLongPress;
    std::vector<Subscription> _subscriptions;
};

/// For battles with cards: the heroes also show their ultimate charge, and flash when their cards are played.
template <class TBase> class HybridTeamsLoaderOf : public TBase {
public:
    template <class... BaseArguments>
    explicit HybridTeamsLoaderOf(CharacterEffectsHandler& characterEffectsHandler, BaseArguments&&... arguments)
        : TBase(std::forward<BaseArguments>(arguments)...), _characterEffectsHandler(characterEffectsHandler) {}

protected:
    std::shared_ptr<CharacterPresentation> CreateCharacterPresentation(SceneObject& spawnPoint, bool isPlayerTeam,
                                                                       Combat::CombatantState& combatant) override;

private:
    CharacterEffectsHandler& _characterEffectsHandler;
};
extern template class HybridTeamsLoaderOf<CombatPresentationTeamsLoader>;
extern template class HybridTeamsLoaderOf<CombatPresentationTeamsLoaderBase>;

using HybridCombatPresentationTeamsLoader = HybridTeamsLoaderOf<CombatPresentationTeamsLoader>;

} // namespace Korvane::Client
