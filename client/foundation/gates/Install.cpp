#include "client/foundation/gates/Install.h"
#include "client/foundation/gates/FeatureGateService.h"
#include "client/foundation/gates/ForceFlushCacheGate.h"
#include "engine/assets/Resources.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

void InstallFeatureGates(Container& container) {
    container.Bind<FeatureGateRepository>()
        .FromMethod([] { return Engine::Resources::Load<FeatureGateRepository>("Settings/FeatureGateSettings"); })
        .AsSingle();
    container.Bind<FeatureGateService>().AsSingle();
    container.Bind<ForceFlushCacheGate>().AsSingle();
}

void RegisterFeatureGates() { Engine::AssetTypes::Add<FeatureGateRepository>(); }

} // namespace Korvane::Client
