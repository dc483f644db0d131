#include "client/tutorial/Install.h"
#include "client/tutorial/FtuePresenter.h"
#include "client/tutorial/FtueService.h"
#include "client/tutorial/ObjectTagService.h"
#include "engine/assets/Types.h"
#include "client/tutorial/FtueConnectionErrorHandler.h"

namespace Korvane::Client {

void InstallTutorial(Container& container) {
    container.Bind<FtueService>().AsSingle();
    container.Bind<IInitializable>().To<FtueConnectionErrorHandler>().AsSingle();
    container.Bind<ObjectTagService>().AsSingle();
}

void RegisterTutorial() {
    using namespace Engine;
    AssetTypes::Add<FtueSteps>();
    ComponentTypes::Add<FtuePresenter>();
    ComponentTypes::Add<ObjectTagger>();
}

} // namespace Korvane::Client
