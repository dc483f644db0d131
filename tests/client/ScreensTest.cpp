#include "tests/client/ScreensTest.h"
#include "client/foundation/bundles/AssetsInstaller.h"
#include "client/foundation/dialogs/connection/NetworkErrorSignalHandler.h"
#include "client/foundation/input/InputHandler.h"
#include "client/foundation/messages/TinyMessengerService.h"
#include "client/foundation/scenes/SceneService.h"
#include "client/foundation/screens/UiInstaller.h"
#include "client/start/CoreInstaller.h"
#include "engine/assets/ComponentServices.h"
#include "engine/assets/DiContainerAdapter.h"

namespace Korvane::Client {

ScreensTest::ScreensTest() {
    RegisterClient(); // the screens' blueprints name types of the features
    signals.Declare<Gateway::HttpClientErrorSignal>();
    container.BindInstance<ISignalBusAdapter>(signals);
    container.Bind<IDiContainerAdapter>().FromMethod([this] { return DiContainerAdapter(container); }).AsSingle();
    container.Bind<ITinyMessengerService>().To<TinyMessengerService>().AsSingle();
    container.Bind<IInputHandler, IInitializable, ITickable>().To<InputHandler>().AsSingle();
    container.Bind<NetworkErrorSignalHandler, IInitializable, ITickable>().AsSingle();
    container.Bind<ISceneService>().FromMethod(OnNewObject<SceneService>("SceneService")).AsSingle();
    InstallPackagedAssetSource(container);
    InstallAssets(container);
    InstallUi(container);
    container.SetAsGlobal();
    for (const auto& service : container.GetAll<IInitializable>()) service->Initialize();
    ticking = container.GetAll<ITickable>();
    ticks = world.Ticked.Subscribe([this] {
        for (const auto& service : ticking) service->Tick();
    });
}

void ScreensTest::Write(const std::string& path, const std::string& text) const { tempContent.Write(path, text); }

IUiService& ScreensTest::ui() { return container.Get<IUiService>(); }

} // namespace Korvane::Client
