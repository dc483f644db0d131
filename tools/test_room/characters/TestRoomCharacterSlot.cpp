/*
 * Runs one place on the stage: loads a character, aims it at another slot and plays its abilities,
 * landings and animations. LoadCharacter builds the presentation; CharacterLoaded then finds the
 * view and the timeline chooser among the children, and until it has run the playing methods do
 * nothing. SetTarget stores the aim and gives the view an ability result, which is rebuilt before
 * each ability or landing. ClearCharacter drops view and chooser, so the same null checks cover an
 * empty slot.
 */
#include "tools/test_room/characters/TestRoomCharacterSlot.h"
#include "client/combat/hud/bars/CharacterBar.h"
#include "client/presentation/timelines/TimelineChooser.h"
#include "engine/animation/animator/Animator.h"
#include "engine/input/Input.h"
#include "tools/test_room/characters/TestRoomAbilityResult.h"
#include "tools/test_room/characters/TestRoomTeamController.h"
#include <boost/algorithm/string/predicate.hpp>

namespace Korvane::Tools {

void TestRoomCharacterSlot::Setup(TestRoomTeamController& team) {
    BelongsToTeam = team;
    Listen(_discMesh->OnClicked, [this] { OnClicked(*this); });
}

void TestRoomCharacterSlot::Updated() {
    // Each slot polls the key for itself, so one press reaches every loaded character whose slot
    // is being updated.
    if (Input::Get().Pressed(Key::O)) PlayDamage();
}

// ---- loading

void TestRoomCharacterSlot::LoadCharacter(CharacterEntry assetData) {
    // Comes before the null check, so that choosing "None" also removes the old character, and
    // before emplace, which would destroy the old presentation without its Terminate.
    ClearCharacter();
    CurrentCharacter = assetData;
    if (!assetData) return _discMesh->Generate();

    auto& presentation = CharacterPresentation.emplace();
    presentation.Load(assetData->AssetName);
    presentation.SetParent(object());
    float& facing = presentation.Transform().scale.x; // an enemy's view comes mirrored, a hero's does not
    // Only the sign changes, the size stays: a scale of 1.2 becomes -1.2 for an enemy, and -1.2
    // becomes 1.2 for a hero.
    facing = std::copysign(facing, _isPlayer ? 1.f : -1.f);
    presentation.SetRotation(true, _isPlayer);
    presentation.Transform().SetWorldPosition(object().WorldPosition());
    presentation.PlayArrival();
    if (_isPlayer) presentation.SetCameraBrain();
    ShowHealthBar();
}

/// The presentation leaves its bar in the pool's container when no combat screen is open.
void TestRoomCharacterSlot::ShowHealthBar() const {
    constexpr double SampleHealth = 1000;
    auto& bar = *CharacterPresentation->HealthBar;
    bar.object().SetParent(_healthBarsAnchor);
    bar.ShowUltimateCounter(false);
    CharacterPresentation->SetMaxHealth(SampleHealth, false);
}

void TestRoomCharacterSlot::CharacterLoaded() {
    CharacterView = object().GetInChildren<Client::CharacterView>();
    if (!CharacterView) return;
    _timelineChooser = object().GetInChildren<Client::TimelineChooser>();
    const Ref<Client::TargetView> target = _target ? _target->CharacterView : nullptr;
    // A first result with the target alone, which may be null; SetAbilityResult replaces it with
    // the whole list of available targets before anything plays.
    CharacterView->SetAbilityResult(TestRoomAbilityResultFactory::Create(CharacterView, target, {target}));
    _discMesh->SetVertices(CharacterView->Data().Radius, true);
    _characterClicked = CharacterView->Selected.Subscribe([this](auto&) { OnClicked(*this); });
    SetColor(CurrentCharacter->DefaultColor);
}

void TestRoomCharacterSlot::ClearCharacter() {
    // The references and the click subscription go before the presentation is terminated, so
    // nothing reaches the old view through this slot. CurrentCharacter is not reset here.
    CharacterView = nullptr;
    _timelineChooser = nullptr;
    _characterClicked = {};
    if (CharacterPresentation) CharacterPresentation->Terminate();
    CharacterPresentation.reset();
}

// ---- aiming

void TestRoomCharacterSlot::SetTarget(const Ref<TestRoomCharacterSlot>& target,
                                      const Ref<TestRoomTeamController>& otherTeam) {
    _target = target;
    _targetTeam = otherTeam;
    SetAbilityResult();
}

bool TestRoomCharacterSlot::SetAbilityResult() const {
    // If either view is missing, the character keeps its earlier result and the caller learns that
    // it cannot play.
    if (!CharacterView || !_target || !_target->CharacterView) return false;
    CharacterView->SetAbilityResult(TestRoomAbilityResultFactory::Create(
        CharacterView, _target->CharacterView, _targetTeam->Targeting->GetAllAvailableTargets()));
    return true;
}

// ---- playing

TestRoomCharacterSlot::Abilities TestRoomCharacterSlot::GetAbilityData() const {
    Abilities abilities;
    if (!_timelineChooser) return abilities;
    auto timelines = _timelineChooser->AbilityTimelines();
    // The attack takes index 0 and the abilities follow from 1. Missing timelines are skipped
    // without renumbering: attack, null, ability gives the indices 0 and 2, which PlayAbility
    // expects back.
    timelines.insert(timelines.begin(), _timelineChooser->AttackTimeline());
    for (int index = 0; index < std::ssize(timelines); ++index)
        if (timelines[index]) abilities.emplace_back(*timelines[index], index);
    return abilities;
}

TestRoomCharacterSlot::Abilities TestRoomCharacterSlot::GetLandingSkillNames() const {
    Abilities landings;
    if (!_timelineChooser) return landings;
    if (const auto& full = _timelineChooser->LandingTimeline()) landings.emplace_back(*full, "Landing Skill");
    if (const auto& brief = _timelineChooser->ShortLandingTimeline()) landings.emplace_back(*brief, "Short Version");
    return landings;
}

bool TestRoomCharacterSlot::PlayAbility(int ability) {
    if (!SetAbilityResult() || !_timelineChooser) return false;
    ResetPose();
    // A negative index is raised to 0, the number that GetAbilityData gives to the attack.
    Start(_timelineChooser->PlayAbilityTimeline(std::max(ability, 0), {*this, [this] { ResetPose(); }}));
    return true;
}

bool TestRoomCharacterSlot::PlayLandingSkill(bool shortVersion) {
    if (!SetAbilityResult()) return false;
    ResetPose();
    // Not awaited: true means that the landing has begun, not that it is over.
    Land(shortVersion);
    return true;
}

Task<> TestRoomCharacterSlot::Land(bool shortVersion) {
    co_await CharacterPresentation->PlayLandingAbility(shortVersion, object(), BelongsToTeam->LandingSkillPosition());
    SetAbilityResult(); // the landing has moved the target locator
}

/// A timeline leaves the model as it is when the next one cuts it short, or when a target is replaced during a sweep.
/// Neither happens in a battle.
void TestRoomCharacterSlot::ResetPose() const {
    if (!_timelineChooser) return;
    // Applying the timeline at its full length puts the model where it would have ended: one of 3
    // seconds, cut off after 1, is applied at 3.
    if (auto& player = _timelineChooser->Director(); player.playing())
        player.Apply(*player.timeline, player.timeline->length);
    // The chooser is looked up only once a view has been found, so the check above covers the view
    // as well.
    CharacterView->Animator().object().SetLocalPosition(vec3(0));
}

void TestRoomCharacterSlot::StopAbility() const {
    if (CharacterPresentation) CharacterPresentation->StopAbility();
}

void TestRoomCharacterSlot::PlayAnimation(const std::string& trigger) const {
    if (!CharacterView) return;
    // Set before the trigger, so that the animator already has it when the trigger arrives. The
    // search ignores case: "IncapacitatedTrigger" turns it on, "HurtTrigger" off.
    CharacterView->SetBoolOnAnimator("KeepIncapacitatedBool", boost::icontains(trigger, "capacitated"));
    CharacterView->TriggerAnimation(trigger);
}

void TestRoomCharacterSlot::PlayDamage() const {
    if (CharacterView) CharacterView->TriggerAnimation("HurtTrigger");
}

void TestRoomCharacterSlot::SetIdleMode(int idleMode) const {
    if (CharacterView) CharacterView->Animator().SetInteger("IdleIndex", idleMode);
}

void TestRoomCharacterSlot::SetColor(Model::CharacterColor combatantColor) const {
    // Testing the view is enough for the presentation, since ClearCharacter drops both.
    if (CharacterView) CharacterPresentation->SetColor(combatantColor);
}

} // namespace Korvane::Tools
