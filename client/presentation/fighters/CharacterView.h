#pragma once
#include "client/presentation/fighters/CharacterViewComponents.h"
#include "client/presentation/fighters/CharacterViewLocators.h"
#include "client/presentation/fighters/TargetView.h"
#include "engine/scene/Callback.h"

namespace Engine {
class CameraBrain;
class ParticleSystem;
} // namespace Engine

namespace Korvane::Client {

/// The figure of a hero or an enemy, in a battle or a photo studio. The view loaders create and initialize it.
class CharacterView : public TargetView {
public:
    static constexpr const char* CharacterShader = "Korvane/Character Matcap";
    static constexpr const char* StealthShader = "Korvane/Character Stealth";

    Event<CharacterView&> Selected, Hold, LongPressed; // by a tap, a held drag and a resting finger

    /// Sets up the effects and the input. Calling it again is harmless.
    void Initialize();
    /// Drops the subscribers of these events.
    void Terminate() { Selected = {}, Hold = {}, LongPressed = {}; }

    const CharacterViewLocatorManager& Locators() const { return _locators; }
    const CharacterViewComponents& Components() const { return _components; }
    Engine::Animator& Animator() const;
    /// The object that turns towards the camera.
    SceneObject& CharacterRoot() const;
    SceneObject& EffectParent() const override;
    SceneObject& ParticleHitPosition() const override { return *_locators.HeadAnchor; }

    // ---- animation
    /// Sets the animator's trigger and plays the timeline that overrides it, if any.
    void TriggerAnimation(const std::string& name);
    void ResetAnimationTrigger(const std::string& name) const;
    void SetBoolOnAnimator(const std::string& name, bool value) const;
    /// Sets the animator's trigger and lasts as long as the state that it leads to.
    Routine PlayAnimation(std::string trigger);
    void PlayArrival() { Start(PlayAnimation("ArriveTrigger")); }
    void PlayFlashEffect(ParticleSystem& effect) const;
    void PlayVoice();

    // ---- abilities
    /// Aims the target locator and the timelines at the result's targets.
    void SetAbilityResult(std::shared_ptr<const AbilityViews> result);
    void SetTarget(const Ref<SceneObject>& target) const { _locators.SetTarget(target); }
    void SetTargets(TargetViews targets) const;
    const TargetViews& AbilityTargets() const;
    void SetLandingSkillPositions(vec3 start, vec3 end) const { _locators.SetLandingSkillPositions(start, end); }
    /// The timelines' camera tracks drive this brain.
    void SetCameraBrain(const Ref<CameraBrain>& brain) const;
    /// `index` counts the active abilities from 0. The callbacks don't come if the view is destroyed first.
    void PlayAbilityTimelineAsync(int index, Callback onCompleted);
    void PlayLandingSkill(Callback onCompleted, bool isShortVersion) const;

    // ---- appearance
    Client::CharacterColor CharacterColor() const { return _color; }
    /// Only stores the colour if the view is not recolourable.
    void SetColor(Client::CharacterColor color);
    /// 0 is fully visible.
    void SetStealth(float value) const;
    void SetRotationTowardsCamera(bool active, bool flipped) const;

    // ---- authoring aids
    /// Fills in the references to components and locators.
    void AutoFindComponents();
    /// Adds the components and locators that a new view lacks, and measures it.
    void AutoSetup();

    BOOST_DESCRIBE_CLASS(CharacterView, (TargetView), (PlayVoice), (), (_locators, _components))

private:
    CharacterViewLocatorManager _locators;
    CharacterViewComponents _components;
    Client::CharacterColor _color{};
};

} // namespace Korvane::Client
