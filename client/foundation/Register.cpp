#include "client/foundation/Register.h"
#include "client/foundation/gates/FeatureGates.h"
#include "client/foundation/objects/GameObjectPool.h"
#include "client/foundation/objects/SceneObjectExtensions.h"
#include "client/foundation/objects/TimelineExtensions.h"
#include "client/foundation/settings/ColorSettings.h"
#include "client/foundation/tasks/CoroutineHelper.h"
#include "client/foundation/time/NetworkSettings.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

void RegisterFoundation() {
    ComponentTypes::Add<CoroutineHost>();
    ComponentTypes::Add<EditorOnly>();
    ComponentTypes::Add<PoolContainer>();
    AssetTypes::Add<AutoCombatDurationAsset>();
    AssetTypes::Add<ColorSettings>();
    AssetTypes::Add<FeatureGateRepository>();
    AssetTypes::Add<NetworkSettings>();
    AssetTypes::Add<TimelineDurationAsset>();
    RegisterScreens();
}

} // namespace Korvane::Client
