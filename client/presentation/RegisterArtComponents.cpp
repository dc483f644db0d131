#include "client/presentation/Install.h"
#include "client/presentation/materials/MaterialProperties.h"
#include "client/presentation/materials/UiMaterialSplit.h"
#include "client/presentation/motion/LaggingMovement.h"
#include "client/presentation/motion/ParticleAttractors.h"
#include "client/presentation/motion/TimelineMovedObject.h"
#include "client/presentation/shading/SceneLighting.h"
#include "client/presentation/spline/SplineCreator.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

static void RegisterShading() {
    AssetTypes::Add<SceneLightingObject>();
    ComponentTypes::Add<SceneLighting>();
}

static void RegisterMaterials() {
    ComponentTypes::Add<MaterialProperties>();
    ComponentTypes::Add<UiMaterialSplit>();
}

static void RegisterMotion() {
    ComponentTypes::Add<LaggingMovement>();
    ComponentTypes::Add<MoveAfterTimeline>();
    ComponentTypes::Add<ParticleGravitate>();
    ComponentTypes::Add<ShootParticles>();
    ComponentTypes::Add<TimelineMovedObject>();
}

void RegisterArtComponents() {
    ComponentTypes::Add<SplineCreator>();
    RegisterShading();
    RegisterMaterials();
    RegisterMotion();
}

} // namespace Korvane::Client
