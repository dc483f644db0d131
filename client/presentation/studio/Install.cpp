/*
 * Connects the photo studios to the container and to the type registries. One function binds the
 * settings and the service; the other registers the settings as an asset type and the studios'
 * components, presenters and manipulators as component types. Neither calls the other, so a caller
 * that needs both has to call both.
 */
#include "client/presentation/Install.h"
#include "client/foundation/objects/GameObjectPoolService.h"
#include "client/presentation/studio/PhotoStudioService.h"
#include "client/presentation/studio/PhotoStudioView.h"
#include "client/presentation/studio/hero/HeroInteraction.h"
#include "client/presentation/studio/hero/LevelUpEffect.h"
#include "client/presentation/studio/manipulators/PhotoStudioModelAnimationManipulator.h"
#include "client/presentation/studio/manipulators/PhotoStudioModelCharacterViewPortraitSetup.h"
#include "client/presentation/studio/manipulators/PhotoStudioModelCutOutManipulator.h"
#include "client/presentation/studio/manipulators/SetupManipulators.h"
#include "client/presentation/studio/presenters/PhotoStudioCharacterViewPresenter.h"
#include "client/presentation/studio/presenters/PhotoStudioGachaViewPresenter.h"
#include "engine/animation/timeline/TimelinePlayer.h"
#include "engine/assets/Types.h"
#include "engine/stage/ParticleSystem.h"
#include "engine/ui/Graphic.h"

namespace Korvane::Client {

void InstallPhotoStudios(Container& container) {
    // Bound as const, so that those who receive the settings can't change them for others. The
    // loading waits until the lambda is called.
    container.Bind<const PhotoStudioServiceSettings>()
        .FromMethod([] { return PhotoStudioServiceSettingsLoader().Load(); })
        .AsSingle();
    container.Bind<PhotoStudioService>().AsSingle();
}

// A new studio component needs its own line here and its header above. The service isn't in this
// list, since it is bound in the container instead.
void RegisterPhotoStudios() {
    AssetTypes::Add<PhotoStudioServiceSettings>();
    ComponentTypes::Add<PhotoStudio>();
    ComponentTypes::Add<PhotoStudioCamera>();
    ComponentTypes::Add<PhotoStudioModelAnchor>();
    ComponentTypes::Add<PhotoStudioView>();
    ComponentTypes::Add<PhotoStudioCharacterViewPresenter>();
    ComponentTypes::Add<PhotoStudioGachaViewPresenter>();
    ComponentTypes::Add<PhotoStudioModelAnimationManipulator>();
    ComponentTypes::Add<PhotoStudioModelCharacterViewPortraitSetup>();
    ComponentTypes::Add<PhotoStudioModelCharacterViewSetupManipulator>();
    ComponentTypes::Add<PhotoStudioModelCutOutManipulator>();
    ComponentTypes::Add<PhotoStudioModelGachaViewSetupManipulator>();
    ComponentTypes::Add<HeroInteraction>();
    ComponentTypes::Add<LevelUpEffect>();
}

} // namespace Korvane::Client
