#include "combat_engine/state/AbilityState.h"
#include "combat_engine/abilities/AbilityGraph.h"
#include "common/errors/Errors.h"

namespace Korvane::Combat {

AbilityState::AbilityState(std::shared_ptr<const AbilityGraph> graph, int level)
    : Ability(graph->Ability), Graph(std::move(graph)), OriginalLevel(level), Level(level),
      CurrentCooldown(Ability->InitialCooldown) {}

AbilityState::AbilityState(std::shared_ptr<const Model::Ability> ability, int level)
    : AbilityState(PrepareAbility(std::move(ability)), level) {}

void AbilityState::VerifyReady() const {
    if (!IsReady())
        throw ArgumentException("Ability with id " + Ability->Id.ToString() + " is not ready to use.", "abilityId");
}

// Defined here, where ExecutionResult is a complete type.
AbilityState::AbilityState(AbilityState&&) noexcept = default;
AbilityState& AbilityState::operator=(AbilityState&&) noexcept = default;
AbilityState::~AbilityState() = default;

} // namespace Korvane::Combat
