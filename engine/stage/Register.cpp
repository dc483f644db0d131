/*
 * Registers the stage's component types and its one asset type under a single call.
 */
#include "engine/assets/Register.h"
#include "engine/assets/Types.h"
#include "engine/stage/Collider.h"
#include "engine/stage/Light.h"
#include "engine/stage/ParticleRenderer.h"
#include "engine/stage/ParticleSystem.h"
#include "engine/stage/VirtualCamera.h"

namespace Engine {

void RegisterStage() {
    ComponentTypes::Add<Camera>();
    ComponentTypes::Add<VirtualCamera>();
    ComponentTypes::Add<CameraBrain>();
    ComponentTypes::Add<CameraOffset>();
    // Collider itself has a pure virtual Intersect and cannot be created, so only its concrete
    // shapes are added.
    ComponentTypes::Add<BoxCollider>();
    ComponentTypes::Add<CapsuleCollider>();
    ComponentTypes::Add<Light>();
    ComponentTypes::Add<ParticleSystem>();
    ComponentTypes::Add<ParticleRenderer>();
    ComponentTypes::Add<ParticleGraphic>();
    AssetTypes::Add<VirtualCameraClip>();
}

} // namespace Engine
