/*
 * Registers the UI system as singletons: asset loader, blueprints, element factory, UI service and
 * a button listener that is ticked. Blueprints and service come from packaged resources.
 */
#include "client/foundation/screens/UiInstaller.h"
#include "client/foundation/screens/UiBlueprint.h"
#include "client/foundation/screens/UiFactory.h"
#include "client/foundation/screens/UiService.h"
#include "client/foundation/screens/buttons/AndroidButtonListener.h"
#include "engine/assets/ComponentServices.h"
#include "engine/assets/Resources.h"

namespace Korvane::Client {

void InstallUi(Container& container) {
    container.Bind<UiAssetLoader>().AsSingle();
    container.Bind<const UiRepository>()
        .FromMethod([] { return Resources::Load<const UiRepository>("UI/UISettings"); })
        .AsSingle();
    // Its constructor takes the two bindings above and also an IDiContainerAdapter, which is not
    // bound here.
    container.Bind<UiFactory>().AsSingle();
    container.Bind<IUiService>().FromMethod(FromTemplate<UiService>("UI/UIService")).AsSingle();
    container.Bind<ITickable>().To<AndroidButtonListener>().AsSingle();
}

} // namespace Korvane::Client
