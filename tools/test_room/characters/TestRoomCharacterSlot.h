#pragma once
#include "client/combat/characters/CharacterPresentation.h"
#include "tools/test_room/targeting/ProceduralDiscMesh.h"
#include "tools/test_room/ui/buttons/TestRoomUIButton.h"

namespace Korvane::Tools {
class TestRoomTeamController;

/// A place on the floor. It is empty, loading (it has a presentation) or loaded (it also has the view). Whatever is
/// played on a slot that is not loaded does nothing.
class TestRoomCharacterSlot : public Component {
public:
    using Abilities = std::vector<TestRoomAbilityButton::Context>;

    Event<TestRoomCharacterSlot&> OnClicked; // the character or its disc
    std::optional<Client::CharacterPresentation> CharacterPresentation;
    Ref<Client::CharacterView> CharacterView;
    Ref<TestRoomTeamController> BelongsToTeam;
    CharacterEntry CurrentCharacter = nullptr;

    bool IsPlayer() const { return _isPlayer; }
    void Setup(TestRoomTeamController& team);
    void SetSlotSelected(bool selected) const { _discMesh->SetSelected(selected); }

    // ---- loading
    /// Replaces the character with one that arrives and faces the other side. Call `CharacterLoaded` afterwards.
    void LoadCharacter(CharacterEntry assetData);
    void CharacterLoaded();
    void ClearCharacter();

    // ---- aiming
    const Ref<TestRoomCharacterSlot>& Target() const { return _target; }
    void SetTarget(const Ref<TestRoomCharacterSlot>& target, const Ref<TestRoomTeamController>& otherTeam);
    /// Aims the view at those who stand on the other side now. False, and nothing changes, unless this slot and its
    /// target are loaded.
    bool SetAbilityResult() const;

    // ---- playing. Abilities and landings need a target, and return whether they have started.
    /// The attack and the abilities; missing timelines are left out.
    Abilities GetAbilityData() const;
    Abilities GetLandingSkillNames() const;
    /// Takes the `Index` of an entry of `GetAbilityData`.
    bool PlayAbility(int ability);
    bool PlayLandingSkill(bool shortVersion);
    void StopAbility() const;
    void PlayAnimation(const std::string& trigger) const;
    /// The hurt animation, and the timeline that overrides it, if any. The key O plays it in every slot.
    void PlayDamage() const;
    void SetIdleMode(int idleMode) const;
    void SetColor(Model::CharacterColor combatantColor) const;

    BOOST_DESCRIBE_CLASS(TestRoomCharacterSlot, (Component), (), (), (_isPlayer, _discMesh, _healthBarsAnchor))

private:
    void Updated() override;
    void ShowHealthBar() const;
    Task<> Land(bool shortVersion);
    void ResetPose() const;

    bool _isPlayer = false;
    Ref<TestRoomDisc> _discMesh;
    Ref<SceneObject> _healthBarsAnchor;
    Ref<TestRoomCharacterSlot> _target;
    Ref<TestRoomTeamController> _targetTeam;
    Ref<Client::TimelineChooser> _timelineChooser;
    Subscription _characterClicked;
};

} // namespace Korvane::Tools
