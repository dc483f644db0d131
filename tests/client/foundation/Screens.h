/*
 * Builds the client's foundation services in one container on top of the simulated player, so that
 * a test can drive screens frame by frame. The constructor declares signals and bindings first,
 * publishes the container, initializes the services and then forwards the world's ticks to those
 * that want them. Tests reach the result through the UI service or write extra content files.
 */
#pragma once
#include "client/foundation/Register.h"
#include "client/foundation/bundles/AssetsInstaller.h"
#include "client/foundation/dialogs/NetworkErrorSignalHandler.h"
#include "client/foundation/input/InputHandler.h"
#include "client/foundation/messages/TinyMessengerService.h"
#include "client/foundation/scenes/SceneService.h"
#include "client/foundation/ui/IUiService.h"
#include "client/foundation/ui/UiInstaller.h"
#include "engine/assets/ComponentServices.h"
#include "tests/Player.h"
#include "tests/client/OwnContent.h"

namespace Korvane::Client {

/// The frame in which the screens live, played without a display. A test may add content to that of the game.
struct Screens : Player {
    const OwnContent own;
    SignalBus signals;
    Container container;
    std::vector<std::shared_ptr<ITickable>> ticking;
    // Declared last and so destroyed first: its callback uses this struct's list of services,
    // which must not go away before it.
    Subscription ticks;

    Screens() {
        RegisterFoundation();
        signals.Declare<Gateway::HttpClientErrorSignal>();
        container.Use<ISignalBusAdapter>(signals);
        container.Bind<IDiContainerAdapter>().FromMethod([this] { return DiContainerAdapter(container); }).AsSingle();
        container.Bind<ITinyMessengerService>().To<TinyMessengerService>().AsSingle();
        container.Bind<IInputHandler, IInitializable, ITickable>().To<InputHandler>().AsSingle();
        container.Bind<NetworkErrorSignalHandler, IInitializable, ITickable>().AsSingle();
        container.Bind<ISceneService>().FromMethod(OnNewObject<SceneService>("SceneService")).AsSingle();
        InstallAssets(container);
        InstallUi(container);
        container.Publish();
        // Initialization is finished before the tick subscription is made, so no service gets a
        // tick from here while it is still uninitialized.
        for (const auto& service : container.GetAll<IInitializable>()) service->Initialize();
        // The list is taken once. A service bound after this point would not be ticked.
        ticking = container.GetAll<ITickable>();
        ticks = world.Ticked.Subscribe([this] {
            for (const auto& service : ticking) service->Tick();
        });
    }

    void Write(const std::string& path, const std::string& text) const { own.Write(path, text); }
    IUiService& ui() { return container.Get<IUiService>(); }
};

} // namespace Korvane::Client
