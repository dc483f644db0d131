#include "client/foundation/gates/Install.h"
#include "client/foundation/gates/FeatureGateService.h"
#include "client/foundation/gates/ForceFlushCacheGate.h"
#include "common/container/Container.h"
#include "engine/assets/Resources.h"

namespace Korvane::Client {

void InstallFeatureGates(Container& container) {
    container.Bind<FeatureGateRepository>()
        .FromMethod([] { return Engine::Resources::Load<FeatureGateRepository>("Settings/FeatureGateSettings"); })
        .AsSingle();
    container.Bind<FeatureGateService>().AsSingle();
    container.Bind<ForceFlushCacheGate>().AsSingle();
}

} // namespace Korvane::Client
