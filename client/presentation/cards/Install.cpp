/*
 * Wires the card presentation into a dependency container and registers the asset and component
 * types that go with it. `InstallCards` declares the three signals that `TapHandler` fires, then
 * binds the settings, the drag and tap handlers, the view pool and their helpers. `RegisterCards`
 * takes no container and only adds types to the asset and component tables, so neither function
 * does the work of the other.
 */
#include "client/presentation/Install.h"
#include "client/foundation/settings/ColorSettings.h"
#include "client/presentation/cards/AbilityTypeSpriteProvider.h"
#include "client/presentation/cards/CardAnimationComponent.h"
#include "client/presentation/cards/CardCharacterPose.h"
#include "client/presentation/cards/CardEffectFactory.h"
#include "client/presentation/cards/CardView.h"
#include "client/presentation/cards/CardViewPoolAdapter.h"
#include "client/presentation/cards/input/DragHandler.h"
#include "client/presentation/cards/input/TapHandler.h"
#include "client/presentation/environment/EnvironmentLoader.h"
#include "client/presentation/heroes/CharacterCardLoader.h"
#include "client/presentation/heroes/CharacterExtensions.h"
#include "engine/assets/ComponentServices.h"
#include "engine/assets/Types.h"
#include "engine/stage/ParticleSystem.h"

namespace Korvane::Client {

void InstallCards(Container& container) {
    container.Get<SignalBus>().Declare<CardTapSignal>();
    container.Get<SignalBus>().Declare<CardLongTapSignal>();
    container.Get<SignalBus>().Declare<CardReleaseSignal>();
    // Loaded from an asset by path instead of being constructed. `TapHandler` keeps a reference to
    // the result, so this object must outlive the handler.
    container.Bind<const CardsSettings>()
        .FromMethod([] { return Resources::Load<const CardsSettings>("Settings/CardsSettings"); })
        .AsSingle();
    container.Bind<ICardEffectFactory>().To<CardEffectFactory>().AsSingle();
    container.Bind<DragHandler>().AsSingle();
    container.Bind<TapHandler>().AsSingle();
    container.Bind<GameObjectPoolFactory<CardView>>().AsSingle();
    container.Bind<CardViewPoolAdapterFactory>().AsSingle();
    container.Bind<const IAbilityTypeSpriteProvider>()
        .FromMethod([] { return AbilityTypeSpriteProviderLoader().Load(); })
        .AsSingle();
}

void RegisterCards() {
    AssetTypes::Add<AbilityTypeSpriteProvider>();
    // The type that `InstallCards` loads by path, so a change to the settings type touches both
    // functions.
    AssetTypes::Add<CardsSettings>();
    ComponentTypes::Add<CardAnimationComponent>();
    ComponentTypes::Add<CardCharacterPose>();
    ComponentTypes::Add<CardView>();
    ComponentTypes::Add<MeshBaker>();
    ComponentTypes::Add<StaticPart>();
}

} // namespace Korvane::Client
