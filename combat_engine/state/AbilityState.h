#pragma once
#include "combat_engine/state/StateBase.h"
#include "model/abilities/Ability.h"

namespace Korvane::Combat {

struct AbilityGraph;
struct ExecutionResult;

/// One ability of one fighter.
class AbilityState : public StateBase {
public:
    AbilityState(std::shared_ptr<const AbilityGraph> graph, int level);
    /// Compiles the ability first.
    AbilityState(std::shared_ptr<const Model::Ability> ability, int level);
    AbilityState(AbilityState&&) noexcept;
    AbilityState& operator=(AbilityState&&) noexcept;
    ~AbilityState();

    std::shared_ptr<const Model::Ability> Ability;
    std::shared_ptr<const AbilityGraph> Graph;
    int OriginalLevel;
    int Level; // of the current use
    int CurrentCooldown;
    bool IsMuted = false;
    bool WasExecuted = false;
    std::vector<ExecutionResult> CurrentExecutionResults; // of the last execution, by slot, without the constants

    bool IsReady() const { return CurrentCooldown == 0 && !IsMuted; }
    /// Throws an ArgumentException when it is not ready to use.
    void VerifyReady() const;
    void TriggerCooldown() { CurrentCooldown = Ability->Cooldown; }
    void StepCooldown() { CurrentCooldown = std::max(0, CurrentCooldown - 1); }
};

} // namespace Korvane::Combat
