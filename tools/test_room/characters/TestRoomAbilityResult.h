/*
 * Answers the ability-result interface from an attacker's view, a selected target and a list of
 * affected targets, so that timelines can play with no battle behind them. The three are fixed on
 * construction; aiming elsewhere means making a new result through the factory.
 */
#pragma once
#include "client/combat/results/AbilityResult.h"

namespace Korvane::Tools {
using namespace Engine;

/// The result of an ability without a battle: it carries views in place of combatants.
class TestRoomAbilityResult : public Client::AbilityResult {
public:
    // The target may be null: CharacterLoaded passes null while its slot has no target with a
    // view.
    TestRoomAbilityResult(Ref<Client::TargetView> attacker, Ref<Client::TargetView> target,
                          Client::TargetViews affectedTargets)
        : _attacker(std::move(attacker)), _target(std::move(target)), _affectedTargets(std::move(affectedTargets)) {}

    Ref<Client::TargetView> AttackerView() const override { return _attacker; }
    Ref<Client::TargetView> SelectedTargetView() const override { return _target; }
    // A reference into this object, valid only as long as the result lives.
    const Client::TargetViews& TargetsViews() const override { return _affectedTargets; }

private:
    Ref<Client::TargetView> _attacker, _target;
    Client::TargetViews _affectedTargets;
};

struct TestRoomAbilityResultFactory {
    static std::shared_ptr<TestRoomAbilityResult> Create(const Ref<Client::TargetView>& attacker,
                                                         const Ref<Client::TargetView>& target,
                                                         Client::TargetViews affectedTargets) {
        return std::make_shared<TestRoomAbilityResult>(attacker, target, std::move(affectedTargets));
    }
};

} // namespace Korvane::Tools
