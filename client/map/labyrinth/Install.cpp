#include "client/map/labyrinth/Install.h"
#include "client/map/camera/CameraSettings.h"
#include "client/map/labyrinth/LabyrinthPresenter.h"
#include "client/map/labyrinth/LabyrinthService.h"
#include "client/map/labyrinth/island/LabyrinthIslandPresenter.h"
#include "client/map/labyrinth/layout/LabyrinthLoader.h"
#include "client/map/labyrinth/nodes/LabyrinthMapNodePresenter.h"
#include "client/map/labyrinth/pins/LabyrinthIslandNodePresenter.h"
#include "client/map/labyrinth/sea/LabyrinthBoatPresenter.h"
#include "engine/assets/Resources.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

void InstallLabyrinth(Container& container) {
    container.Bind<LabyrinthPresenter>().AsTransient();
    container.Bind<LabyrinthIslandPresenter>().AsTransient();
    container.Bind<LabyrinthIslandNodePresenter>().AsTransient();
    container.Bind<LabyrinthMapNodePresenter>().AsTransient();
    container.Bind<LabyrinthBoatPresenter>().AsTransient();
    container.Bind<LabyrinthItemPersistentDataWrapper<LabyrinthIslandUnlocked>>().AsSingle();
    container.Bind<LabyrinthItemPersistentDataWrapper<LabyrinthNodesUnlocked>>().AsSingle();
    container.Bind<LabyrinthService>().AsSingle();
    container.Bind<ILabyrinthLoader>().To<LabyrinthLoader>().AsSingle();
    container.Bind<const CameraSettings>()
        .FromMethod([] { return Resources::Load<const CameraSettings>("Settings/CameraSettings"); })
        .AsSingle();
}

} // namespace Korvane::Client
