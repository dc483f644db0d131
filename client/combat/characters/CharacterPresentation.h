#pragma once
#include "client/presentation/fighters/CharacterView.h"
#include "common/events/Event.h"
#include <set>

namespace Korvane::Combat {
class CombatantState;
}

namespace Korvane::Client {
class CharacterBar;
class CombatScreenBase;
class IGameObjectPoolService;
class IStatusEffectsIconLoader;

/// One combatant on the battlefield: its view, its bar, its floating texts and its status effects. It knows no rules.
/// Use it between `Load` and `Terminate`, while a combat screen is open.
class CharacterPresentation {
public:
    CharacterPresentation();
    CharacterPresentation(const CharacterPresentation&) = delete;

    Event<CharacterPresentation&> Selected, OnHold, LongPressed; // those of the view
    Ref<CharacterBar> HealthBar;

    // ---- placement and lifetime
    /// Creates the view of a `Character::AssetId` and takes a bar from the pool. Throws if there is no such view.
    void Load(const std::string& assetId);
    /// Returns the bar and destroys the view. Calling it twice is harmless.
    void Terminate();
    /// The view keeps its local placement.
    void SetParent(const Ref<SceneObject>& parent) const { Transform().SetParent(parent); }
    void SetRotation(bool active, bool isPlayerTeam) const;
    void SetColor(CharacterColor color) const;
    /// Lets its timelines drive the main camera.
    void SetCameraBrain() const;
    /// With `ignoreEnableOnAnimations`, the next arrival or landing hides it instead of playing.
    void Show(bool state, bool ignoreEnableOnAnimations = false);
    /// Hides view and bar until it is revived.
    void DisableCharacter();

    SceneObject& Transform() const { return _view->object(); }
    bool IsVisible() const { return _view && _view->object().ActiveInScene(); }
    float GetSize() const { return _view->Data().NormalizedSize; }
    SceneObject& GetHeadAnchor() const { return *_view->Locators().HeadAnchor; }
    vec3 GetHealthBarAnchorPosition() const { return _view->Locators().CharacterBarLocator->object().WorldPosition(); }
    /// Absent after `Terminate`.
    Ref<TargetView> GetAbilityTargetData() const { return _view; }

    // ---- the bar
    void SetMaxHealth(double amount, bool animate) const;
    void SetHealth(double amount, bool animate) const;
    void SetShield(double amount) const;
    void ShowHealthBar() const;
    void HideHealthBar() const;
    void SetHealthBar(bool enable) const { enable ? ShowHealthBar() : HideHealthBar(); }
    void SetUltimateCharge(int charge) const;

    // ---- animations
    void PlayArrival();
    void PlayRun() const { _view->TriggerAnimation("RunTrigger"); }
    void PlayHurtAnimation() const { _view->TriggerAnimation("HurtTrigger"); }
    /// The fallen take no taps.
    void PlayDeathAnimation() const;
    /// Also brings back the view and the bar of a disabled character.
    void PlayReviveAnimation();
    void PlayVictoryAnimation() const { _view->TriggerAnimation("VictoryTrigger"); }
    void PlayExhaustionAnimation() const;
    void ExitExhaustionAnimation() const;
    void EnableStealth() const { _view->SetStealth(0.5f); }
    void DisableStealth() const { _view->SetStealth(0); }

    // ---- abilities. The tasks end with the timeline, and also when the view is hidden, stopped or destroyed.
    void SetAbilityResult(std::shared_ptr<const AbilityViews> result) const;
    /// `abilityIndex` counts the active abilities from 0.
    Task<> PlayAbility(int abilityIndex) const;
    Task<> PlayLandingAbility(bool isShortVersion, const SceneObject& start, const SceneObject& end);
    /// Ends the running timeline, whose effects return to their pools.
    void StopAbility() const;

    // ---- texts and effects. `controller` names the kind of ability node, and decides the colour.
    /// It appears where the fighter belongs, below its bar, even while it is beside its target. Texts that follow each
    /// other closely are delayed, so that they don't overlap. "None" shows nothing.
    void ShowAbilityText(const std::string& text, std::string_view controller = {});
    void ShowHealthText(std::int64_t value, std::string_view controller);
    /// Shows a change of health or shield (negative: a loss) before the bar is set: a hit, a death or a revival.
    void TakeDamage(std::int64_t value, bool isAlive, std::string_view controller);
    void ShowFlashEffect() const { PlayFlash("FX_CharacterFlash_Small_White"); }
    void ShowUltimateFlashEffect() const { PlayFlash("FX_CharacterFlash_Ultimate_Blue"); }

    // ---- status effects, by asset id. `cooldown` is the remaining duration.
    void ShowBuff(const std::string& assetId, int cooldown);
    void SetHealthBarBuff(const std::string& assetId, int cooldown) const;
    void RemoveBuff(const std::string& assetId);
    /// The effects that are shown, also those for whose icon the bar has no room.
    const std::set<std::string>& Buffs() const { return _buffs; }

    /// Opens the details dialog, unless the battle is automatic. No action may be executing.
    void ShowDetails(const Combat::CombatantState& combatant) const;

private:
    bool ShowForAnimation();
    void PlayFlash(const std::string& pool) const;

    IStatusEffectsIconLoader& _statusEffectsIconLoader;
    IGameObjectPoolService& _gameObjectPoolService;
    Ref<CombatScreenBase> _combatScreen;
    Ref<SceneObject> _healthBarsAnchor;
    Ref<CharacterView> _view;
    Subscription _selected, _held, _longPressed;
    std::set<std::string> _buffs;
    bool _ignoreEnableOnAnimations = false;
    double _lastTimeDisplayedCombatText = -1;
    float _accumulatedDelay = 0;
};

/// The presentation in a combatant's metadata; null if it has none.
CharacterPresentation* FindPresentation(const Combat::CombatantState& combatant);
/// The same, but throws a KeyNotFoundException.
CharacterPresentation& GetPresentation(const Combat::CombatantState& combatant);

} // namespace Korvane::Client
