#include "client/presentation/Install.h"
#include "client/presentation/studio/PhotoStudioService.h"
#include "client/presentation/studio/PhotoStudioView.h"
#include "client/foundation/objects/GameObjectPoolService.h"
#include "engine/assets/Types.h"
#include "engine/ui/Graphic.h"

namespace Korvane::Client {

void InstallPhotoStudios(Container& container) {
    container.Bind<const PhotoStudioServiceSettings>()
        .FromMethod([] { return PhotoStudioServiceSettingsLoader().Load(); })
        .AsSingle();
    container.Bind<PhotoStudioService>().AsSingle();
}

void RegisterPhotoStudios() {
    AssetTypes::Add<PhotoStudioServiceSettings>();
    ComponentTypes::Add<PhotoStudio>();
    ComponentTypes::Add<PhotoStudioCamera>();
    ComponentTypes::Add<PhotoStudioModelAnchor>();
    ComponentTypes::Add<PhotoStudioView>();
}

} // namespace Korvane::Client
