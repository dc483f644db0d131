#include "combat_engine/state/AbilityState.h"
#include "combat_engine/abilities/ExecutionResult.h"

namespace Korvane::Combat {

AbilityState::AbilityState(const Guid& id, std::shared_ptr<const Model::Ability> ability, int level,
                           std::shared_ptr<const AbilityGraph> graph)
    : Id(id), Ability(std::move(ability)), Graph(std::move(graph)), OriginalLevel(level), Level(level),
      CurrentCooldown(Ability->InitialCooldown) {}

// Defined here, where ExecutionResult is a complete type.
AbilityState::AbilityState(AbilityState&&) noexcept = default;
AbilityState& AbilityState::operator=(AbilityState&&) noexcept = default;
AbilityState::~AbilityState() = default;

} // namespace Korvane::Combat
