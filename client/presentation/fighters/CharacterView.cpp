/*
 * Fronts the components of one character, so that callers play its animations and abilities,
 * change its look and receive its input through one object. Initialize sets up the effects and
 * links the input to the view's events. SetAbilityResult hands an ability's targets to the
 * timeline chooser, which keeps them and also plays the ability timelines.
 */
#include "client/presentation/fighters/CharacterView.h"
#include "client/foundation/input/CharacterInputEventHandler.h"
#include "client/presentation/audio/Voice.h"
#include "client/presentation/fighter_effects/CharacterEffectManager.h"
#include "client/presentation/fighters/AbilityViews.h"
#include "client/presentation/fighters/RotateTowardsCamera.h"
#include "client/presentation/timelines/TimelineChooser.h"
#include "engine/animation/animator/Animator.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/stage/ParticleSystem.h"

namespace Korvane::Client {

void CharacterView::Initialize() {
    _components.EffectManager->Initialize(*this);
    auto& input = *_components.CharacterInputEventHandler;
    // The lambdas hold a plain pointer to this view, so they must not run once it is gone.
    input.OnClickCallback = {*this, [this] { Selected(*this); }};
    input.OnHoldCallback = {*this, [this] { Hold(*this); }};
    input.OnLongPressCallback = {*this, [this] { LongPressed(*this); }};
}

Animator& CharacterView::Animator() const { return *_components.Animator; }
SceneObject& CharacterView::CharacterRoot() const { return _components.RotateTowardsCamera->object(); }
SceneObject& CharacterView::EffectParent() const { return _components.EffectManager->object(); }

// ---- animation

void CharacterView::TriggerAnimation(const std::string& name) {
    Animator().SetTrigger(name);
    Animator().Evaluate(); // a timeline triggers after this frame's animators have run
    _components.TimelineChooser->PlayTimelineAnimationTriggerOverride(name);
}

void CharacterView::ResetAnimationTrigger(const std::string& name) const { Animator().ResetTrigger(name); }
void CharacterView::SetBoolOnAnimator(const std::string& name, bool value) const { Animator().SetBool(name, value); }

Routine CharacterView::PlayAnimation(std::string trigger) {
    Animator().SetTrigger(trigger);
    Animator().Evaluate();
    co_await NextFrame();
    // The length is read only after the next frame, so it is that of the state current by then. If
    // that state lasts 1.5 seconds, the routine ends 1.5 seconds after that frame.
    co_await Seconds{Animator().StateLength()};
}

void CharacterView::PlayFlashEffect(ParticleSystem& effect) const { effect.Play(); }

/// The template of a view has the name of the asset.
void CharacterView::PlayVoice() { Client::PlayVoice(object().name); }

// ---- abilities

void CharacterView::SetAbilityResult(std::shared_ptr<const AbilityViews> result) {
    // The result must not be null, as it is read at once. Without a selected target the earlier
    // one is left in place, while the target list is passed on in any case.
    AbilityResult = std::move(result);
    if (const auto selected = AbilityResult->SelectedTargetView()) SetTarget(selected->object());
    SetTargets(AbilityResult->TargetsViews());
}

void CharacterView::SetTargets(TargetViews targets) const {
    // A view without a chooser ignores the targets, whereas the getter and the play methods below
    // need one.
    if (_components.TimelineChooser) _components.TimelineChooser->SetTargets(std::move(targets));
}

const TargetViews& CharacterView::AbilityTargets() const { return _components.TimelineChooser->AbilityTargets; }

void CharacterView::SetCameraBrain(const Ref<CameraBrain>& brain) const {
    _components.TimelineChooser->SetCameraBrain(brain);
}

void CharacterView::PlayAbilityTimelineAsync(int index, Callback onCompleted) {
    // Returns without waiting for the timeline to finish; the chooser receives the callback.
    Start(_components.TimelineChooser->PlayAbilityTimeline(index, std::move(onCompleted)));
}

void CharacterView::PlayLandingSkill(Callback onCompleted, bool isShortVersion) const {
    _components.TimelineChooser->PlayLandingAbility(std::move(onCompleted), isShortVersion);
}

// ---- appearance

void CharacterView::SetColor(Client::CharacterColor color) {
    // The colour is kept even if the view itself is not recolourable, since the effects that its
    // timelines spawn take the view's colour.
    _color = color;
    if (_data.Recolorable) _components.SetColor(color);
}

void CharacterView::SetStealth(float value) const {
    for (const auto& renderer : _components.SkinnedMeshRenderers) {
        // The first material decides: a renderer without materials, or whose first shader lacks
        // this word in its name, is left alone.
        if (renderer->materials.empty() || !renderer->materials[0]->shader.contains("Character")) continue;
        auto& material = renderer->material();
        // Each value above 0 selects the stealth shader, so 0.01 is enough, and 0 brings the
        // normal one back.
        material.shader = value > 0 ? StealthShader : CharacterShader;
        material.floats["_Stealth"] = value;
    }
}

void CharacterView::SetRotationTowardsCamera(bool active, bool flipped) const {
    // With an offset of 30 this passes 30, or -30 when flipped. Inactive passes 0, whatever
    // flipped says.
    _components.SetRotationTowardsCamera(!active ? 0 : flipped ? -_data.RotationOffset : _data.RotationOffset);
}

// ---- authoring aids

void CharacterView::AutoFindComponents() {
    _components.GetComponents(object());
    _locators.GetComponents(object());
}

void CharacterView::AutoSetup() {
    _components.AutoSetup(object());
    _locators.AutoSetup(object());
    // The data is set up only here; AutoFindComponents leaves it alone.
    _data.AutoSetup(object());
}

} // namespace Korvane::Client
