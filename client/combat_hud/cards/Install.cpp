/*
 * Prepares the card part of the HUD in two independent steps. InstallCards works on the container
 * it is given, declaring the tap signals and binding the input handlers, pools and settings.
 * RegisterCards takes no container and adds asset and component types to the type registries.
 */
#include "client/combat_hud/Install.h"
#include "client/combat/cards/CardEffectFactory.h"
#include "client/combat/environment/EnvironmentLoader.h"
#include "client/combat_hud/cards/AbilityTypeSpriteProvider.h"
#include "client/combat_hud/cards/CardAnimationComponent.h"
#include "client/combat_hud/cards/CardCharacterPose.h"
#include "client/combat_hud/cards/CardView.h"
#include "client/combat_hud/cards/CardViewPoolAdapter.h"
#include "client/combat_hud/hand/input/DragHandler.h"
#include "client/combat_hud/hand/input/TapHandler.h"
#include "client/foundation/settings/ColorSettings.h"
#include "client/heroes/assets/CharacterCardLoader.h"
#include "client/heroes/assets/CharacterExtensions.h"
#include "engine/assets/ComponentServices.h"
#include "engine/assets/Types.h"
#include "engine/stage/ParticleSystem.h"

namespace Korvane::Client {

void InstallCards(Container& container) {
    // The container must already be able to supply a SignalBus, because both declarations are made
    // on it at once and not deferred like the bindings below.
    container.Get<SignalBus>().Declare<CardTapSignal>();
    container.Get<SignalBus>().Declare<CardLongTapSignal>();
    // Bound as const, so whoever asks for the settings gets a read-only view.
    container.Bind<const CardsSettings>()
        .FromMethod([] { return Resources::Load<const CardsSettings>("Settings/CardsSettings"); })
        .AsSingle();
    container.Bind<DragHandler>().AsSingle();
    container.Bind<TapHandler>().AsSingle();
    container.Bind<GameObjectPoolFactory<CardView>>().AsSingle();
    container.Bind<CardViewPoolAdapterFactory>().AsSingle();
    // The binding is made under the interface, so consumers do not depend on the loader or on the
    // concrete provider.
    container.Bind<const IAbilityTypeSpriteProvider>()
        .FromMethod([] { return AbilityTypeSpriteProviderLoader().Load(); })
        .AsSingle();
}

void RegisterCards() {
    AssetTypes::Add<AbilityTypeSpriteProvider>();
    AssetTypes::Add<CardsSettings>();
    ComponentTypes::Add<CardAnimationComponent>();
    ComponentTypes::Add<CardCharacterPose>();
    ComponentTypes::Add<CardView>();
    ComponentTypes::Add<MeshBaker>();
    ComponentTypes::Add<StaticPart>();
}

} // namespace Korvane::Client
