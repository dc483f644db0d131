/*
 * Enters the types behind the game's visuals into the type tables, grouped by area.
 * RegisterArtComponents is the one function with a declaration in the header; the static functions
 * run only through it. Assets go to AssetTypes and components to ComponentTypes, so a new class
 * needs a line in the right table as well as its include.
 */
#include "client/presentation/Install.h"
#include "client/presentation/materials/AnimationTextureUtility.h"
#include "client/presentation/materials/MaterialProperties.h"
#include "client/presentation/materials/MaterialPropertyBlockTest.h"
#include "client/presentation/materials/SetInstancedCardProperties.h"
#include "client/presentation/materials/UiMaterialSplit.h"
#include "client/presentation/motion/LaggingMovement.h"
#include "client/presentation/motion/ParticleAttractors.h"
#include "client/presentation/motion/TimelineMovedObject.h"
#include "client/presentation/post_effects/Bloom.h"
#include "client/presentation/post_effects/BloomRenderFeature.h"
#include "client/presentation/post_effects/DunmarIE_LensDistortion.h"
#include "client/presentation/preview/BackgroundSettings.h"
#include "client/presentation/preview/CustomTemplateEnvironmentLoader.h"
#include "client/presentation/preview/Recolor.h"
#include "client/presentation/preview/SetAnimation.h"
#include "client/presentation/shading/FlickeringLight.h"
#include "client/presentation/shading/GlobalShaderValues.h"
#include "client/presentation/shading/SceneLighting.h"
#include "client/presentation/spline/SplineCreator.h"
#include "engine/assets/Types.h"
#include "engine/render/renderers/Mesh.h"

namespace Korvane::Client {

// SceneLightingObject is the asset and SceneLighting the component. They sit in different tables,
// and adding one does not add the other.
static void RegisterShading() {
    AssetTypes::Add<SceneLightingObject>();
    ComponentTypes::Add<BlendBounds>();
    ComponentTypes::Add<FlickeringLight>();
    ComponentTypes::Add<SceneLighting>();
    ComponentTypes::Add<SunShader>();
    ComponentTypes::Add<TextureController>();
    ComponentTypes::Add<WindController>();
}

// Add takes one type at a time, so both animation texture assets need a line of their own beside
// the utility component.
static void RegisterMaterials() {
    AssetTypes::Add<AnimationTexture>();
    AssetTypes::Add<AnimationTextureData>();
    ComponentTypes::Add<AnimationTextureUtility>();
    ComponentTypes::Add<MaterialProperties>();
    ComponentTypes::Add<MaterialPropertyBlockTest>();
    ComponentTypes::Add<SetInstancedCardProperties>();
    ComponentTypes::Add<UiMaterialSplit>();
}

static void RegisterPostEffects() {
    ComponentTypes::Add<Bloom>();
    ComponentTypes::Add<BloomRenderFeature>();
    ComponentTypes::Add<DunmarIE_LensDistortion>();
}

// Three motion headers supply these five components. Another component class in one of those
// headers would still need its own line here.
static void RegisterMotion() {
    ComponentTypes::Add<LaggingMovement>();
    ComponentTypes::Add<MoveAfterTimeline>();
    ComponentTypes::Add<ParticleGravitate>();
    ComponentTypes::Add<ShootParticles>();
    ComponentTypes::Add<TimelineMovedObject>();
}

// GradientObject and CharacterColor live in the Recolor scope, so they have to be written with
// that qualifier.
static void RegisterPreviews() {
    AssetTypes::Add<EnvBackgroundObject>();
    AssetTypes::Add<Recolor::GradientObject>();
    ComponentTypes::Add<BackgroundSettings>();
    ComponentTypes::Add<CustomTemplateEnvironmentLoader>();
    ComponentTypes::Add<Recolor::CharacterColor>();
    ComponentTypes::Add<SetAnimation>();
}

void RegisterArtComponents() {
    // Belongs to none of the groups below, so it is added directly.
    ComponentTypes::Add<SplineCreator>();
    RegisterShading();
    RegisterMaterials();
    RegisterPostEffects();
    RegisterMotion();
    RegisterPreviews();
}

} // namespace Korvane::Client
