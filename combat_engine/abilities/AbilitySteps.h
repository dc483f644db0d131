#pragma once
#include "model/abilities/Ability.h"

namespace Korvane::Combat {

/// The graph of an ability that is written as steps, such as
///
///     t = TargetsFilter(AllEnemies, Alive); Damage(t, atk × @strength, Default, 0); if Condition(…): stun(t), taunt
///
/// - `Node(a, b, …)` runs a node of `nodes/` on its inputs; `_` leaves one unconnected, a word or a number is a
/// constant.
/// - `@name` is the variable of that name, `t = …` keeps a result for later steps.
/// - A step for which there is no target has no result, and one that needs the result fails. So it stands behind a
/// test: `if Condition(CountTargets(t), 0, GreaterThan, All): …`.
/// - ×, ÷ and + calculate; what follows `if …:` runs only when the condition holds.
///
/// Throws a FormatException that names the place.
std::vector<Model::AbilityNode> ReadAbilitySteps(std::string_view steps,
                                                 const std::vector<Model::AbilityVariable>& variables = {});

} // namespace Korvane::Combat
