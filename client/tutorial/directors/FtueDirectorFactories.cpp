/*
 * Checks the parts of a scripted battle and hands them, with what an authored blueprint says, to
 * the directors that an ordinary battle uses. For each stage a shared helper does the work common
 * to both modes, and the Create methods add what is special to Classic or Hybrid, such as the
 * classic screen or the card sub-director. An ability's authored effects become an AbilityResult
 * before its director is made. Creating a director leaves the inputs as they are, but the end of
 * combat may also publish a result to the global state.
 */
#include "client/tutorial/directors/FtueDirectorFactories.h"
#include "client/combat/classic/ClassicDirectors.h"
#include "client/combat/directors/CombatInitializedDirector.h"
#include "client/combat/directors/abilities/HybridAbilityExecutionDirector.h"
#include "client/combat/directors/abilities/LandingAbilitySubDirector.h"
#include "client/combat/end/CombatEndedDirector.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/tutorial/directors/FtueAbilityResultFactory.h"
#include "combat_engine/recording/CombatResult.h"
#include "common/checks/Checks.h"
#include "model/map/Dungeon.h"

namespace Korvane::Client {
using Combat::CombatantList;
using DirectorPtr = std::shared_ptr<ICombatDirector>;

static void RequireInput(bool isSet) {
    if (!isSet) throw InvalidOperationException("Parameter not set on director for Ftue!");
}

// Lets a factory name its needs in place: the pointer is passed on as a reference, and a missing
// part throws before the director that needs it exists.
template <class T> static T& Required(T* input) {
    RequireInput(input != nullptr);
    return *input;
}

CombatantList FtueDirectorInputs::AllCombatants() const {
    // A copy, so the heroes' list in the inputs doesn't grow by the enemies.
    auto all = PlayerCombatants;
    for (auto* enemy : EnemyCombatants) all.push_back(enemy);
    return all;
}

// ---- combat initialized

static CombatInitializedDirectorContext InitializedContext(const FtueDirectorInputs& inputs) {
    // An empty list of heroes counts as an input that wasn't set.
    RequireInput(!inputs.PlayerCombatants.empty());
    return {inputs.PlayerCombatants, Required(inputs.PresentationTeamsLoader)};
}

DirectorPtr FtueClassicCombatInitializedDirectorFactory::Create(const FtueDirectorInputs& inputs) const {
    return std::make_shared<CombatInitializedDirector>(InitializedContext(inputs));
}

DirectorPtr FtueHybridCombatInitializedDirectorFactory::Create(const FtueDirectorInputs& inputs) const {
    return std::make_shared<HybridCombatInitializedDirector>(InitializedContext(inputs),
                                                             Required(inputs.CardSubDirector));
}

// ---- wave started

static WaveStartedDirectorContext WaveContext(const FtueWaveStartedDirectorBlueprint& blueprint,
                                              const FtueDirectorInputs& inputs) {
    // The wave's index comes from the script, the number of waves from the battle. Heroes are
    // hidden when the script waits for a landing ability.
    return {.Services = inputs.Services,
            .EnvironmentPresentation = Required(inputs.EnvironmentPresentation),
            .CombatPresentationTeamsLoader = Required(inputs.PresentationTeamsLoader),
            .MarkerSubDirector = Required(inputs.MarkersSubDirector),
            .CurrentWaveIndex = blueprint.CurrentWaveIndex,
            .NumWaves = inputs.NumWaves,
            .PlayerCombatants = inputs.PlayerCombatants,
            .EnemyCombatants = inputs.EnemyCombatants,
            .PreviousEnemyCombatants = inputs.PreviousEnemyCombatants,
            .EnvironmentId = blueprint.EnvironmentId,
            .HideHeroes = blueprint.WaitForLandingAbility};
}

DirectorPtr FtueClassicWaveStartedDirectorFactory::Create(const FtueDirectorInputs& inputs) const {
    return std::make_shared<ClassicWaveStartedDirector>(WaveContext(Blueprint, inputs),
                                                        Required(inputs.CombatClassicScreen));
}

DirectorPtr FtueHybridWaveStartedDirectorFactory::Create(const FtueDirectorInputs& inputs) const {
    // A hybrid wave start needs nothing beyond the shared context.
    return std::make_shared<HybridWaveStartedDirector>(WaveContext(Blueprint, inputs));
}

// ---- turn started

static TurnStartedDirectorContext TurnContext(const FtueDirectorInputs& inputs, CombatantList refreshed) {
    // A wave counts as completed as soon as either side has nobody alive: 3 living heroes against
    // 0 living enemies give true, and so does a side with an empty list.
    return {.Services = inputs.Services,
            .MarkersSubDirector = Required(inputs.MarkersSubDirector),
            .TaskDelayer = Required(inputs.TaskDelayer),
            .Combatants = std::move(refreshed),
            .IsWaveCompleted =
                GetAllAlive(inputs.PlayerCombatants).empty() || GetAllAlive(inputs.EnemyCombatants).empty()};
}

/// An entry that names nobody in the battle gives a command without a combatant. One that names nobody at all is a
/// mistake in the script.
static TurnOrderMovementCommands GetTurnOrderMovementCommands(const FtueClassicTurnStartedDirectorBlueprint& blueprint,
                                                              const CombatantList& combatants) {
    TurnOrderMovementCommands commands;
    for (const auto& entry : blueprint.TurnOrderList)
        commands.push_back({entry.MovementCommandType,
                            FindCombatant(combatants, VerifyNotEmpty(entry.CharacterGuid, "CharacterGuid")),
                            entry.CurrentIndex, entry.NextIndex});
    return commands;
}

DirectorPtr FtueClassicTurnStartedDirectorFactory::Create(const FtueDirectorInputs& inputs) const {
    // Classic passes an empty list of combatants to refresh, where Hybrid passes everyone.
    auto context = TurnContext(inputs, {});
    auto& screen = Required(inputs.CombatClassicScreen);
    const auto all = inputs.AllCombatants();
    const auto* current = FindCombatant(all, Blueprint.CurrentCharacterGuid);
    // Unlike an entry of the turn order, the current combatant must be in the battle, because the
    // director is given the combatant itself and not a pointer that may be null.
    if (!current)
        throw InvalidOperationException("Combatant with guid " + Blueprint.CurrentCharacterGuid.ToString() +
                                        " not found!");
    // No value is not the same as an empty list: it stays unset when the current combatant is dead
    // or the wave is over. The script's turn order isn't read then, so an entry without an id
    // doesn't throw in that case.
    std::optional<TurnOrderMovementCommands> commands;
    if (current->IsAlive() && !context.IsWaveCompleted) commands = GetTurnOrderMovementCommands(Blueprint, all);
    // The local list holds only pointers, so the combatant doesn't go away with it.
    return std::make_shared<ClassicTurnStartedDirector>(std::move(context), screen, *current, std::move(commands));
}

DirectorPtr FtueHybridTurnStartedDirectorFactory::Create(const FtueDirectorInputs& inputs) const {
    return std::make_shared<HybridTurnStartedDirector>(TurnContext(inputs, inputs.AllCombatants()),
                                                       Required(inputs.CardSubDirector), Blueprint.CombatantType,
                                                       Blueprint.ShowTurnBanner);
}

// ---- ability execution

static AbilityExecutionDirectorContext AbilityContext(const FtueDirectorInputs& inputs, const Guid& abilityId,
                                                      std::shared_ptr<AbilityResult> result) {
    AbilityExecutionDirectorContext context{.Services = inputs.Services,
                                            .Environment = Required(inputs.EnvironmentPresentation),
                                            .Ability = GetAbility(inputs.Services.Gateway, abilityId),
                                            .AbilityResult = std::move(result),
                                            .WaveIndex = inputs.WaveIndex};
    // Only a landing ability gets this extra sub-director. The attacker is read through the
    // context because `result` was moved into it and is null by now.
    if (context.Ability->Type == Model::AbilityType::Landing)
        context.LandingAbilitySubDirector = std::make_shared<LandingAbilitySubDirector>(
            inputs.Services, inputs.PlayerCombatants, inputs.EnemyCombatants, *context.AbilityResult->Attacker);
    return context;
}

DirectorPtr FtueClassicAbilityExecutionDirectorFactory::Create(const FtueDirectorInputs& inputs) const {
    const auto all = inputs.AllCombatants();
    // The script names combatants by id. They are looked up in one list of both sides, so an
    // effect can land on either team.
    const auto result = FtueAbilityResultFactory::Create(Blueprint, GetCombatants(Blueprint, all), all);
    return std::make_shared<ClassicAbilityExecutionDirector>(AbilityContext(inputs, Blueprint.AbilityGuid, result),
                                                             Required(inputs.CombatClassicScreen));
}

DirectorPtr FtueHybridAbilityExecutionDirectorFactory::Create(const FtueDirectorInputs& inputs) const {
    const auto all = inputs.AllCombatants();
    const auto result = FtueAbilityResultFactory::CreateHybrid(Blueprint, GetCombatants(Blueprint, all), all);
    // The ability is the one of the blueprint's card, where Classic reads AbilityGuid, so a
    // blueprint without a card throws.
    return std::make_shared<HybridAbilityExecutionDirector>(
        AbilityContext(inputs, IdOf(Required(Blueprint.Card.get()).Ability), result), Required(inputs.CardSubDirector));
}

// ---- combat ended

/// A scripted battle is always won with all stars, and ends at its own speed. Without a combat result the victory shows
/// no rewards.
template <class TDirector>
static DirectorPtr CreateVictory(const FtueCombatEndedDirectorBlueprint& blueprint, const FtueDirectorInputs& inputs) {
    // The environment must exist even though it isn't passed on to the director.
    RequireInput(inputs.EnvironmentPresentation != nullptr);
    if (blueprint.ShowWinRewardScreen) {
        // Only the loot is filled in; the rest of the result keeps its defaults. It is published
        // before the director is created, so it is already in the global state when the director
        // starts.
        const auto result = std::make_shared<Combat::CombatResult>();
        for (const auto& reward : blueprint.Rewards)
            result->Loot.Rewards.push_back({reward.ResourceId, reward.Quantity});
        inputs.Services.GlobalState.CombatResultState.Update(result);
    }
    return std::make_shared<TDirector>(inputs.Services, Model::Dungeon::MaxRating);
}

DirectorPtr FtueClassicCombatEndedDirectorFactory::Create(const FtueDirectorInputs& inputs) const {
    // The two modes differ only in the director's type, which the template takes as its argument.
    return CreateVictory<CombatEndedDirector>(Blueprint, inputs);
}

DirectorPtr FtueHybridCombatEndedDirectorFactory::Create(const FtueDirectorInputs& inputs) const {
    return CreateVictory<HybridCombatEndedDirector>(Blueprint, inputs);
}

} // namespace Korvane::Client
