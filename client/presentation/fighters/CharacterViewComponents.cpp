/*
 * Gathers the components that make up a character view, adds the absent ones, and passes colour
 * and yaw on to them. GetComponents fills the references, and AutoSetup calls it first so that it
 * adds only what the search did not find. The setters work through these references, so one of the
 * two functions, or the stored data of the view, has to fill them beforehand. Without an effect
 * manager or a rotation component the matching setter does nothing.
 */
#include "client/presentation/fighters/CharacterViewComponents.h"
#include "client/foundation/input/CharacterInputEventHandler.h"
#include "client/presentation/fighter_effects/CharacterEffectManager.h"
#include "client/presentation/fighters/CharacterViewLocators.h"
#include "client/presentation/fighters/CharacterWeaponController.h"
#include "client/presentation/fighters/RotateTowardsCamera.h"
#include "client/presentation/timelines/TimelineChooser.h"
#include "engine/animation/animator/Animator.h"
#include "engine/animation/timeline/TimelinePlayer.h"
#include "engine/render/renderers/SpriteRenderers.h"
#include "engine/stage/Collider.h"

namespace Korvane::Client {

void CharacterViewComponents::SetColor(CharacterColor color) const {
    SetModelColor(color);
    SetEffectColor(color);
}

// The material gets the enum's number less one, so a colour with the number 2 is stored as 1.
// Changing the order of the enum therefore changes what the shader receives.
void CharacterViewComponents::SetModelColor(CharacterColor color) const {
    for (const auto& renderer : SkinnedMeshRenderers)
        for (std::size_t i = 0; i < renderer->materials.size(); ++i)
            renderer->material(i).floats["_Element"] = float(color) - 1;
}

void CharacterViewComponents::SetEffectColor(CharacterColor color) const {
    if (EffectManager) EffectManager->SetColor(color);
}

void CharacterViewComponents::SetRotationTowardsCamera(float amount) const {
    if (RotateTowardsCamera) RotateTowardsCamera->Rotate(amount);
}

void CharacterViewComponents::GetComponents(const SceneObject& owner) {
    TimelineChooser = owner.GetInChildren<Client::TimelineChooser>(true);
    Animator = owner.GetInChildren<Engine::Animator>(true);
    EffectManager = owner.GetInChildren<CharacterEffectManager>(true);
    RotateTowardsCamera = owner.GetInChildren<Client::RotateTowardsCamera>(true);
    CharacterInputEventHandler = owner.GetInChildren<Client::CharacterInputEventHandler>(true);
    WeaponController = owner.GetInChildren<CharacterWeaponController>(true);
    // The search may run again on the same view, and without this every renderer would be listed
    // twice.
    SkinnedMeshRenderers.clear();
    for (const auto& renderer : owner.GetAllInChildren<Renderer>(true))
        if (renderer->AsGroup() || dynamic_cast<Billboard*>(renderer.get())) SkinnedMeshRenderers.push_back(renderer);
}

void CharacterViewComponents::AutoSetup(SceneObject& owner) {
    GetComponents(owner);
    if (!owner.Get<TimelinePlayer>()) owner.Add<TimelinePlayer>();
    if (!TimelineChooser) TimelineChooser = owner.Add<Client::TimelineChooser>();
    if (!EffectManager) EffectManager = CreateChild(owner, "Effects").Add<CharacterEffectManager>();
    // A view without this child still gets its timeline components and its effects, but none of
    // the parts below.
    const auto model = owner.Find("Model");
    if (!model) return;
    // This has to come before the next steps, because a new rotation component and a new weapon
    // controller both use the animator.
    if (!Animator) Animator = model->Add<Engine::Animator>();
    if (const auto reference = model->Find("Reference"); reference && !RotateTowardsCamera) {
        RotateTowardsCamera = reference->Add<Client::RotateTowardsCamera>();
        RotateTowardsCamera->SetAnimator(Animator);
    }
    if (!CharacterInputEventHandler) CharacterInputEventHandler = model->Add<Client::CharacterInputEventHandler>();
    // The controller sits beside the animator, which may be on another object than "Model" if the
    // search found it elsewhere.
    if (!WeaponController) WeaponController = Animator->object().Add<CharacterWeaponController>();
    if (!model->Get<CapsuleCollider>()) {
        auto& collider = model->Add<CapsuleCollider>();
        collider.center = {0, 1.38f, 0};
        collider.height = 3;
        collider.radius = 0.87f;
    }
}

} // namespace Korvane::Client
