/*
 * Binds the services of the heroes area in a container and, in a separate step that needs no
 * container, registers its types.
 */
#include "client/heroes/Install.h"
#include "client/heroes/collection/HeroCollectionList.h"
#include "client/heroes/collection/MainSceneListItemPoolInitializer.h"
#include "client/heroes/rewards/RewardsInstaller.h"
#include "client/heroes/screen/HeroScreensInstaller.h"
#include "common/container/Container.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

void InstallHeroes(Container& container) {
    // One loader is shared by all who ask the container for the interface.
    container.Bind<IHeroCollectionListItemAssetLoader>().To<HeroCollectionListItemAssetLoader>().AsSingle();
    InstallRewards(container);
    InstallHeroScreens(container);
}

// Assets and components have separate registries, so each type goes into that of its kind.
static void RegisterHeroCards() {
    AssetTypes::Add<HeroCollectionListItemAssets>();
    AssetTypes::Add<MainSceneListItemPoolInitializer>();
    ComponentTypes::Add<HeroIconView>();
    ComponentTypes::Add<HeroCollectionListItem>();
    ComponentTypes::Add<HeroCollectionList>();
}

void RegisterHeroes() {
    RegisterHeroPanels();
    RegisterHeroCards();
    RegisterHeroScreens();
    RegisterRewards();
}

} // namespace Korvane::Client
