#pragma once
#include "tools/test_room/characters/TestRoomTeamController.h"

namespace Korvane::Tools {
class TestRoomUI;

/// Automatic play: the characters act in slot order, the player side first, each on a random one of the other side.
class TestRoomAutoCombatDirector : public Component {
public:
    /// Deals a character's abilities in random order, each once before any repeats.
    class CharacterState {
    public:
        explicit CharacterState(TestRoomCharacterSlot& slot) : Slot(slot), _abilities(slot.GetAbilityData()) {}
        Ref<TestRoomCharacterSlot> Slot;
        bool HasAbilities() const { return !_abilities.empty(); }
        TestRoomAbilityButton::Context GetAction();

    private:
        void FillActions();
        std::vector<TestRoomAbilityButton::Context> _stack, _abilities;
    };

    /// A character's next ability on a random target. The other side must have a character.
    class CharacterAction {
    public:
        explicit CharacterAction(CharacterState& state);
        Ref<TestRoomCharacterSlot> Target;
        const Client::TimelineData& Data() const { return _ability.Data; }
        const TestRoomCharacterSlot& Actor() const { return *_characterSlot; }
        void Execute() const;

    private:
        TestRoomAbilityButton::Context _ability;
        Ref<TestRoomCharacterSlot> _characterSlot;
    };

    Event<const TestRoomCharacterSlot&> OnActionExecuted; // with the acting slot

    void Setup(TestRoomUI& ui, TestRoomTeamController& playerTeam, TestRoomTeamController& enemyTeam);
    /// Shortens every pause by this many seconds.
    void SetRemoveTime(float value) { _removeTime = value; }
    /// Each start begins with the first slot. If a side is empty or nobody has an ability, the toggle goes off again.
    void SetAutoCombatActive(bool state);
    BOOST_DESCRIBE_CLASS(TestRoomAutoCombatDirector, (Component), (), (), ())

private:
    void GetCharacters();
    void AddCharacterSlots(const TestRoomTeamController& team);
    bool CanPlay() const;
    Routine Play();
    double PauseBetween(const CharacterAction& current, const CharacterAction& next) const;

    float _removeTime = 0;
    Ref<TestRoomUI> _ui;
    Ref<TestRoomTeamController> _playerTeam, _enemyTeam;
    std::vector<CharacterState> _characterSlots;
    RoutineHandle _playing;
};

} // namespace Korvane::Tools
