#include "client/heroes/Install.h"
#include "client/heroes/collection/HeroCollectionList.h"
#include "client/heroes/collection/MainSceneListItemPoolInitializer.h"
#include "client/heroes/screen/HeroScreensInstaller.h"
#include "common/container/Container.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

void InstallHeroCards(Container& container) {
    container.Bind<IHeroCollectionListItemAssetLoader>().To<HeroCollectionListItemAssetLoader>().AsSingle();
}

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
}

} // namespace Korvane::Client
