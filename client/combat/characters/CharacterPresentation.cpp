#include "client/combat/characters/CharacterPresentation.h"
#include "client/combat/hud/bars/CharacterBar.h"
#include "client/combat/hud/bars/CombatText.h"
#include "client/combat/hud/details/DetailsDialog.h"
#include "client/combat/screen/CombatScreenBase.h"
#include "client/foundation/input/CharacterInputEventHandler.h"
#include "client/foundation/objects/CameraExtensions.h"
#include "client/foundation/objects/GameObjectPoolService.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/presentation/heroes/IconLoaders.h"
#include "client/presentation/heroes/ViewLoaders.h"
#include "client/presentation/timelines/TimelineChooser.h"
#include "client/services/battle/CombatModels.h"
#include "client/widgets/ParticleSystemPoolable.h"
#include "combat_engine/state/CombatantState.h"
#include "engine/animation/animator/Animator.h"
#include "engine/frame/World.h"
#include "engine/stage/VirtualCamera.h"

namespace Korvane::Client {

static constexpr const char *ExhaustionFlag = "KeepIncapacitatedBool", *SleepFlag = "SleepBool";
static constexpr std::string_view StealthAssetsId = "Stealth", FooterAssetsId = "Taunt";

static bool HasNoVisuals(std::string_view assetId) { return assetId.empty() || assetId == "None"; }
static bool IsExhaustion(std::string_view assetId) { return assetId == "Sleep" || assetId == "Stun"; }

CharacterPresentation* FindPresentation(const Combat::CombatantState& combatant) {
    const auto* found = combatant.Metadata.GetOrDefault<std::shared_ptr<CharacterPresentation>>();
    return found ? found->get() : nullptr;
}

CharacterPresentation& GetPresentation(const Combat::CombatantState& combatant) {
    return *combatant.Metadata.Get<std::shared_ptr<CharacterPresentation>>();
}

// ---- placement and lifetime

CharacterPresentation::CharacterPresentation()
    : _statusEffectsIconLoader(ServiceLocator<IStatusEffectsIconLoader>::Service()),
      _gameObjectPoolService(ServiceLocator<IGameObjectPoolService>::Service()) {
    for (const auto id : {UiId::CombatHybrid, UiId::CombatClassic})
        if (const auto screen = ServiceLocator<IUiService>::Service().GetById(id))
            _combatScreen = screen->object().Get<CombatScreenBase>();
    if (_combatScreen) _healthBarsAnchor = _combatScreen->HealthBarsAnchor();
}

void CharacterPresentation::Load(const std::string& assetId) {
    _view = ServiceLocator<CharacterViewLoader>::Service().Load(assetId);
    _selected = _view->Selected.Subscribe([this](auto&) { Selected(*this); });
    _held = _view->Hold.Subscribe([this](auto&) { OnHold(*this); });
    _longPressed = _view->LongPressed.Subscribe([this](auto&) { LongPressed(*this); });
    HealthBar = _gameObjectPoolService.GetObject<CharacterBar>("CharacterBar", _healthBarsAnchor);
    HealthBar->object().SetFirstSibling(); // below the floating texts
    HealthBar->Initialize(_view->Locators().CharacterBarLocator->object());
}

void CharacterPresentation::Terminate() {
    StopAbility();
    _selected = {}, _held = {}, _longPressed = {};
    if (const auto bar = std::exchange(HealthBar, nullptr)) ReturnToPool(*bar);
    if (const auto view = std::exchange(_view, nullptr)) view->object().Destroy();
}

void CharacterPresentation::SetRotation(bool active, bool isPlayerTeam) const {
    _view->SetRotationTowardsCamera(active, Transform().scale.x < 0);
    if (!isPlayerTeam) _view->FlipParticleSystems();
}

void CharacterPresentation::SetColor(CharacterColor color) const {
    _view->SetColor(color);
    HealthBar->SetColor(color);
}

void CharacterPresentation::SetCameraBrain() const {
    if (const auto camera = Camera::Main()) _view->SetCameraBrain(camera->object().Get<CameraBrain>());
}

void CharacterPresentation::Show(bool state, bool ignoreEnableOnAnimations) {
    if (!state && HealthBar->CurrentHealth() > 0) _view->Animator().Restart(); // or a runner would return running
    Transform().SetActive(state);
    _ignoreEnableOnAnimations = ignoreEnableOnAnimations;
}

void CharacterPresentation::DisableCharacter() {
    Transform().SetActive(false);
    HealthBar->DisableCharacterBar();
}

// ---- the bar

void CharacterPresentation::SetMaxHealth(double amount, bool animate) const {
    HealthBar->SetHealth(float(amount), float(amount), animate);
}

void CharacterPresentation::SetHealth(double amount, bool animate) const {
    HealthBar->SetHealth(float(amount), 0, animate);
}

void CharacterPresentation::SetShield(double amount) const { HealthBar->SetShield(float(amount)); }
void CharacterPresentation::ShowHealthBar() const { HealthBar->ShowHealthBar(); }
void CharacterPresentation::HideHealthBar() const { HealthBar->HideHealthBar(); }
void CharacterPresentation::SetUltimateCharge(int charge) const { HealthBar->SetUltimate(charge); }

// ---- animations

/// Returns whether the view can play.
bool CharacterPresentation::ShowForAnimation() {
    if (_view) Show(!_ignoreEnableOnAnimations);
    return IsVisible();
}

void CharacterPresentation::PlayArrival() {
    if (ShowForAnimation()) _view->PlayArrival();
}

void CharacterPresentation::PlayDeathAnimation() const {
    _view->Components().CharacterInputEventHandler->SetEnabled(false);
    _view->TriggerAnimation("DeathTrigger");
    _view->PlayVoice();
}

void CharacterPresentation::PlayReviveAnimation() {
    Show(true);
    HealthBar->EnableCharacterBar();
    _view->Components().CharacterInputEventHandler->SetEnabled(true);
    _view->TriggerAnimation("ReviveTrigger");
}

void CharacterPresentation::PlayExhaustionAnimation() const {
    _view->SetBoolOnAnimator(SleepFlag, _buffs.contains("Sleep") && !_buffs.contains("Stun"));
    _view->SetBoolOnAnimator(ExhaustionFlag, true);
    _view->TriggerAnimation("IncapacitatedTrigger");
}

void CharacterPresentation::ExitExhaustionAnimation() const { _view->SetBoolOnAnimator(ExhaustionFlag, false); }

// ---- abilities

/// Ends when the callback that `play` gets is called or dropped.
static Task<> AwaitCallback(std::function<void(Callback)> play) {
    const auto finished = [&] {
        Completion<> completion;
        play({Callback::NoOwner(), [completion]() mutable { completion.Set(); }});
        return completion.task();
    }();
    co_await AnyTask(finished);
}

void CharacterPresentation::SetAbilityResult(std::shared_ptr<const AbilityViews> result) const {
    if (_view) _view->SetAbilityResult(std::move(result));
}

Task<> CharacterPresentation::PlayAbility(int abilityIndex) const {
    return AwaitCallback([&](Callback completed) {
        if (IsVisible()) _view->PlayAbilityTimelineAsync(abilityIndex, std::move(completed));
    });
}

Task<> CharacterPresentation::PlayLandingAbility(bool isShortVersion, const SceneObject& start,
                                                 const SceneObject& end) {
    return AwaitCallback([&](Callback completed) {
        if (!ShowForAnimation()) return;
        _view->SetLandingSkillPositions(start.WorldPosition(), end.WorldPosition());
        _view->PlayLandingSkill(std::move(completed), isShortVersion);
    });
}

void CharacterPresentation::StopAbility() const {
    if (_view) _view->Components().TimelineChooser->Director().Stop();
}

// ---- texts and effects

void CharacterPresentation::ShowAbilityText(const std::string& text, std::string_view controller) {
    constexpr float TextThreshold = 0.25f;
    const auto camera = Camera::Main();
    if (HasNoVisuals(text) || !camera || !_view) return;
    const double now = World::Get().time;
    const bool followsClosely = now - std::exchange(_lastTimeDisplayedCombatText, now) < TextThreshold;
    _accumulatedDelay = followsClosely ? _accumulatedDelay + TextThreshold : 0;
    _gameObjectPoolService.GetObject<CombatText>("CombatText", _healthBarsAnchor)
        ->Show(text, GetUiPosition(*camera, Transform().WorldPosition(), _healthBarsAnchor), _accumulatedDelay,
               controller);
}

void CharacterPresentation::ShowHealthText(std::int64_t value, std::string_view controller) {
    if (value == 0) return;                                              // a shield has taken it
    const bool isStolen = value > 0 && controller.starts_with("Damage"); // by the attacker, from its target
    ShowAbilityText(std::to_string(std::abs(value)), isStolen ? "Heal" : controller);
}

void CharacterPresentation::TakeDamage(std::int64_t value, bool isAlive, std::string_view controller) {
    if (!_view) return;
    if (!isAlive)
        PlayDeathAnimation();
    else if (value < 0)
        PlayHurtAnimation();
    else if (HealthBar->CurrentHealth() <= 0)
        return PlayReviveAnimation();
    ShowHealthText(value, controller);
}

void CharacterPresentation::PlayFlash(const std::string& pool) const {
    if (const auto flash = _gameObjectPoolService.GetObject<ParticleSystemPoolable>(pool, _view->CharacterRoot()))
        flash->Play();
}

// ---- status effects

void CharacterPresentation::ShowBuff(const std::string& assetId, int cooldown) {
    if (HasNoVisuals(assetId) || !_view) return;
    const bool isNew = _buffs.insert(assetId).second;
    _view->SetBoolOnAnimator(assetId, true); // for those who look different meanwhile
    if (assetId == FooterAssetsId) return HealthBar->ShowBuffFooter();
    SetHealthBarBuff(assetId, cooldown);
    if (isNew && IsExhaustion(assetId)) PlayExhaustionAnimation();
    if (assetId == StealthAssetsId) EnableStealth();
}

void CharacterPresentation::SetHealthBarBuff(const std::string& assetId, int cooldown) const {
    HealthBar->AddBuff(assetId, _statusEffectsIconLoader.Load(assetId), cooldown);
}

void CharacterPresentation::RemoveBuff(const std::string& assetId) {
    if (HasNoVisuals(assetId) || !_view) return;
    _buffs.erase(assetId);
    _view->SetBoolOnAnimator(assetId, false);
    if (assetId == FooterAssetsId) return HealthBar->HideBuffFooter();
    if (IsExhaustion(assetId))
        std::ranges::any_of(_buffs, IsExhaustion) ? PlayExhaustionAnimation() : ExitExhaustionAnimation();
    if (assetId == StealthAssetsId) DisableStealth();
    HealthBar->RemoveBuff(assetId);
}

/// The dialog lies directly above the combat screen, because a closing overlay also closes everything above it.
void CharacterPresentation::ShowDetails(const Combat::CombatantState& combatant) const {
    if (_combatScreen->State().AutoCombatModel->InputMode.Value() != PlayerInputMode::Manual) return;
    auto& uiService = ServiceLocator<IUiService>::Service();
    auto dialog = uiService.GetById(UiId::DetailsDialog);
    if (!dialog) dialog = uiService.CreateAndShow(UiId::DetailsDialog, {}, _combatScreen);
    dynamic_cast<DetailsDialog&>(*dialog).SetCombatant(combatant);
}

} // namespace Korvane::Client
