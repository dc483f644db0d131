/*
 * Plays automatic combat as one routine over a list of character states. Switching it on rebuilds
 * the list from both teams, and Play then loops over it: execute an action, announce it, wait.
 * Each state deals from its own shuffled stack, and an action fixes its ability and target on
 * construction. Setup must come first, since it supplies the teams and the UI.
 */
#include "tools/test_room/TestRoomAutoCombatDirector.h"
#include "engine/math/VisualRandom.h"
#include "tools/test_room/ui/TestRoomUI.h"

namespace Korvane::Tools {

// ---- actions

void TestRoomAutoCombatDirector::CharacterState::FillActions() {
    // The upper bound is exclusive, hence the + 1: with two entries in the stack, Between(0, 3)
    // gives 0, 1 or 2, so the end is a possible place too.
    for (const auto& ability : _abilities)
        _stack.insert(_stack.begin() + VisualRandom::Between(0, int(_stack.size()) + 1), ability);
}

TestRoomAbilityButton::Context TestRoomAutoCombatDirector::CharacterState::GetAction() {
    // A refill leaves at least one entry, because AddCharacterSlots admits only states with
    // abilities; without that, back() would read an empty vector.
    if (_stack.empty()) FillActions();
    auto action = std::move(_stack.back());
    _stack.pop_back();
    return action;
}

TestRoomAutoCombatDirector::CharacterAction::CharacterAction(CharacterState& state)
    : _ability(state.GetAction()), _characterSlot(state.Slot) {
    const auto candidates = state.Slot->BelongsToTeam->OtherTeam->Targeting->GetAllFilledSlots();
    Target = candidates.at(VisualRandom::Between(0, int(candidates.size())));
}

void TestRoomAutoCombatDirector::CharacterAction::Execute() const {
    _characterSlot->SetTarget(Target, Target->BelongsToTeam);
    _characterSlot->PlayAbility(_ability.Index);
}

// ---- the director

void TestRoomAutoCombatDirector::Setup(TestRoomUI& ui, TestRoomTeamController& playerTeam,
                                       TestRoomTeamController& enemyTeam) {
    _ui = ui;
    _playerTeam = playerTeam;
    _enemyTeam = enemyTeam;
    Listen(ui.OnAutoCombatSet, [this](bool state) { SetAutoCombatActive(state); });
    Listen(ui.OnTimeOffsetChanged, [this](float offset) { SetRemoveTime(offset); });
}

void TestRoomAutoCombatDirector::SetAutoCombatActive(bool state) {
    if (!state) return _playing.Stop();
    // Switching on twice changes nothing, so the list that the running routine indexes is not
    // rebuilt under it.
    if (_playing.running()) return;
    GetCharacters();
    if (CanPlay())
        _playing = Start(Play());
    else
        _ui->SetAutoCombatOff();
}

void TestRoomAutoCombatDirector::GetCharacters() {
    _characterSlots.clear();
    AddCharacterSlots(*_playerTeam);
    AddCharacterSlots(*_enemyTeam);
}

void TestRoomAutoCombatDirector::AddCharacterSlots(const TestRoomTeamController& team) {
    for (const auto& slot : team.Slots())
        if (CharacterState state(*slot); state.HasAbilities()) _characterSlots.push_back(std::move(state));
}

bool TestRoomAutoCombatDirector::CanPlay() const {
    return !_characterSlots.empty() && _playerTeam->Targeting->GetPrimaryTarget() &&
           _enemyTeam->Targeting->GetPrimaryTarget();
}

/// Each action is chosen one turn ahead, because the pause before it depends on it.
Routine TestRoomAutoCombatDirector::Play() {
    CharacterAction next(_characterSlots.front());
    for (std::size_t turn = 1;; ++turn) {
        // The modulo closes the circle: with three states, turn 3 is index 0 again.
        const auto current = std::exchange(next, CharacterAction(_characterSlots[turn % _characterSlots.size()]));
        current.Execute();
        OnActionExecuted(current.Actor());
        co_await Seconds{PauseBetween(current, next)};
    }
}

/// A run-up to another target overlaps the end of the current action.
double TestRoomAutoCombatDirector::PauseBetween(const CharacterAction& current, const CharacterAction& next) const {
    const double overlap = next.Target == current.Target ? 0 : next.Data().AutoCombatStart;
    // With a start of 0.5, a duration of 2 and 0.2 removed, the pause is 2.3 for the same target;
    // if the next action starts at 0.5 on another, it is 1.8.
    return std::max(0.0, current.Data().AutoCombatStart + current.Data().AutoCombatDuration - overlap - _removeTime);
}

} // namespace Korvane::Tools
