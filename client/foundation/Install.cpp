#include "client/foundation/Install.h"
#include "client/foundation/audio/AudioManager.h"
#include "client/foundation/bundles/AssetsInstaller.h"
#include "client/foundation/dialogs/connection/NetworkErrorSignalHandler.h"
#include "client/foundation/input/InputBlock.h"
#include "client/foundation/input/InputHandler.h"
#include "client/foundation/messages/TinyMessengerService.h"
#include "client/foundation/objects/GameObjectPool.h"
#include "client/foundation/objects/GameObjectPoolService.h"
#include "client/foundation/objects/SceneObjectExtensions.h"
#include "client/foundation/objects/TimelineExtensions.h"
#include "client/foundation/scenes/SceneService.h"
#include "client/foundation/screens/UiInstaller.h"
#include "client/foundation/settings/ColorSettings.h"
#include "client/foundation/tasks/CoroutineHelper.h"
#include "client/foundation/time/DateTimeService.h"
#include "client/foundation/time/InternetConnectionService.h"
#include "client/foundation/time/NetworkSettings.h"
#include "common/container/Container.h"
#include "common/events/SignalBus.h"
#include "engine/assets/ComponentServices.h"
#include "engine/assets/Resources.h"
#include "engine/assets/Types.h"
#include "engine/device/Device.h"

namespace Korvane::Client {

static void InstallTime(Container& container) {
    container.Bind<const NetworkSettings>()
        .FromMethod([] { return Resources::Load<const NetworkSettings>("Settings/NetworkSettings"); })
        .AsSingle();
    container.Bind<DateTimeService, IDateTimeService, IInitializable>().AsSingle();
    container.Bind<InternetConnectionService>().AsSingle();
}

void InstallFoundation(Container& container) {
    InstallAssets(container);
    container.Bind<PoolContainer>().FromMethod(OnNewObject<PoolContainer>("Pools")).AsSingle();
    container.Bind<IGameObjectPoolService>().To<GameObjectPoolService>().AsSingle();
    container.Bind<ITinyMessengerService>().To<TinyMessengerService>().AsSingle();
    auto input = container.Bind<IInputHandler, IInitializable, ITickable>();
    (Device::IsHandheld() ? input.To<InputHandler>() : input.To<EditorInputHandler>()).AsSingle();
    container.Bind<ISceneService>().FromMethod(OnNewObject<SceneService>("SceneService")).NonLazy().AsSingle();
    container.Bind<const ColorSettings>().FromMethod([] { return ColorSettingsLoader().Load(); }).AsSingle();
    container.Get<SignalBus>().Declare<Gateway::HttpClientErrorSignal>();
    container.Bind<NetworkErrorSignalHandler, IInitializable, ITickable>().NonLazy().AsSingle();
    InstallUi(container);
    InstallTime(container);
}

void RegisterFoundation() {
    ComponentTypes::Add<AudioManager>();
    ComponentTypes::Add<CoroutineHost>();
    ComponentTypes::Add<EditorOnly>();
    ComponentTypes::Add<InputBlock>();
    ComponentTypes::Add<PoolContainer>();
    AssetTypes::Add<AutoCombatDurationAsset>();
    AssetTypes::Add<ColorSettings>();
    AssetTypes::Add<NetworkSettings>();
    AssetTypes::Add<TimelineDurationAsset>();
    AssetTypes::Add<TimelineDurationTrack>();
    RegisterScreens();
}

} // namespace Korvane::Client
