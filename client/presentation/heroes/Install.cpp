#include "client/presentation/Install.h"
#include "client/presentation/heroes/AbilityIconsLoader.h"
#include "client/presentation/heroes/CharacterCardLoader.h"
#include "client/presentation/heroes/CharacterExtensions.h"
#include "client/presentation/heroes/IconLoaders.h"
#include "client/presentation/heroes/ViewLoaders.h"
#include "client/services/roster/ICharacterService.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

void InstallCharacterAssets(Container& container) {
    container.Bind<AbilityIconsLoader>().AsSingle();
    container.Bind<CharacterAvatarIconLoader>().AsSingle();
    container.Bind<CharacterViewLoader>().AsSingle();
    container.Bind<CharacterViewLoaderSettings>()
        .FromMethod([] { return CharacterViewLoaderSettingsLoader().Load(); })
        .AsSingle();
    container.Bind<HeroColorProvider>().AsSingle();
    container.Bind<ICharacterCardLoader>().To<CharacterCardLoader>().AsSingle();
    container.Bind<ICharacterIconLoader>().To<CachedCharacterIconLoader>().AsSingle();
    container.Bind<IStatusEffectsIconLoader>().To<StatusEffectsIconLoader>().AsSingle();
}

void RegisterCharacterAssets() {
    AssetTypes::Add<AbilityIconsCollection>();
    AssetTypes::Add<CardIconsCollection>();
    AssetTypes::Add<CardPoseIcons>();
    AssetTypes::Add<CharacterViewLoaderSettings>();
}

} // namespace Korvane::Client
