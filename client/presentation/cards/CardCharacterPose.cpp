/*
 * Freezes a posed hero into two static meshes, body and weapon, and then tints them by colour.
 * Baking destroys the posed objects, so it works once per pose.
 */
#include "client/presentation/cards/CardCharacterPose.h"

namespace Korvane::Client {

static void BakePart(const MeshRenderer& skinned, const StaticPart& part) {
    auto& baked = *part.MeshRenderer;
    const auto mesh = skinned.Bake();
    if (mesh) mesh->name = skinned.object().name;
    baked.mesh = mesh;
    // Cancels the inherited scale: at a world height scale of 0.5 the part gets 1 / 0.5 = 2.
    baked.object().scale = vec3(1 / baked.object().WorldScale().y);
    baked.materials = skinned.materials;
    baked.material().shader = "Hidden/Character Card";
    skinned.object().Destroy();
}

void MeshBaker::Bake() const {
    auto& parent = *object().parent();
    // The parent's own scale must not enter the bake, so it is 1 for both parts and restored
    // afterwards.
    const vec3 scale = std::exchange(parent.scale, vec3(1));
    BakePart(*SkinnedBody, *StaticBody);
    BakePart(*SkinnedWeapon, *StaticWeapon);
    parent.scale = scale;
}

void CardCharacterPose::Bake() {
    MeshBaker->Bake();
    Renderers = {MeshBaker->StaticBody->MeshRenderer, MeshBaker->StaticWeapon->MeshRenderer};
    for (const auto& renderer : object().GetAllInChildren<Renderer>(true)) renderer->sortingLayer = "Cards";
}

void CardCharacterPose::SetColor(Model::CharacterColor color) const {
    for (const auto& renderer : Renderers) renderer->values.floats["_Element"] = float(color);
}

} // namespace Korvane::Client
