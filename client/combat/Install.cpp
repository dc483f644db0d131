#include "client/combat/Install.h"
#include "client/combat/CombatService.h"
#include "client/combat/CombatServices.h"
#include "client/combat/analytics/LevelStateAnalytics.h"
#include "client/combat/camera/CombatCameraMovement.h"
#include "client/combat/cards/CardEffectFactory.h"
#include "client/combat/classic/CombatClassicScene.h"
#include "client/combat/classic/CombatClassicScreen.h"
#include "client/combat/clocks/ITimekeeperAdapter.h"
#include "client/combat/directors/WaveStartedDirector.h"
#include "client/combat/directors/abilities/HybridAbilityExecutionDirector.h"
#include "client/combat/end/CombatEndedDirector.h"
#include "client/combat/environment/EnvironmentLoader.h"
#include "client/combat/input/AbilityCardMessages.h"
#include "client/combat/scene/CombatDebugSceneContextProvider.h"
#include "client/combat/scene/CombatHybridScene.h"
#include "client/combat/scene/HybridCombatSignals.h"
#include "client/combat/screen/CombatHybridScreen.h"
#include "client/combat/screen/PresenterFactories.h"
#include "client/combat/screen/TurnBanner.h"
#include "client/combat_hud/classic/AbilitiesPresenter.h"
#include "client/combat_hud/classic/AutoCombatPresenters.h"
#include "client/combat_hud/controls/CombatSpeedPresenter.h"
#include "client/combat_hud/end/VictoryScreenView.h"
#include "client/combat_hud/hand/IDeckView.h"
#include "client/combat_hud/moves/MovesCounterContainerView.h"
#include "client/combat_hud/overlays/RoomIndicatorView.h"
#include "client/combat_hud/turn_order/TurnOrderPresenter.h"
#include "client/tutorial/FtueService.h"
#include "client/widgets/messages/UiEventMessages.h"
#include "common/events/SignalBus.h"
#include "engine/animation/animator/Animator.h"
#include "engine/assets/ComponentServices.h"
#include "engine/assets/Types.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {

void InstallTimekeeper(Container& container) {
    container.Bind<Timekeeper>().FromMethod(FromTemplate<Timekeeper>("Timekeeper")).NonLazy().AsSingle();
    container.Bind<ITimekeeperAdapter>().To<TimekeeperAdapter>().AsSingle();
}

template <class Factory> static auto FromFactory(Container& services) {
    return Factory{services.Get<IDiContainerAdapter>(), services.Get<FtueService>()}.Create();
}

void InstallCombat(Container& container) {
    container.Bind<CombatCameraMovementPresenter>().AsTransient();
    container.Bind<IDeckPresenter>().FromMethod(FromFactory<DeckPresenterFactory>).AsTransient();
    container.Bind<IMovesCounterPresenter>().FromMethod(FromFactory<MovesCounterPresenterFactory>).AsTransient();
    container.Bind<RoomIndicatorPresenter>().AsTransient();
    container.Bind<ICardEffectFactory>().To<CardEffectFactory>().AsSingle();
    container.Bind<VictoryScreenPresenter>().AsTransient();
    container.Bind<CombatService>().AsSingle();
    container.Bind<ILevelStateAnalytics>().To<LevelStateAnalytics>().AsSingle();
    container.Bind<EnvironmentLoader>().AsSingle();
    container.Bind<CombatServices, const CombatServices>().To<CombatServices>().AsSingle();
    auto& signals = container.Get<SignalBus>();
    signals.Declare<AbilityCardUseMessage>();
    signals.Declare<AbilityCardMoveMessage>();
    signals.Declare<TriggerCombatantStateResultMessage>();
    signals.Declare<WaveStartedSignal>();
    signals.Declare<UltimateAbilitySignal>();
    signals.Declare<HybridCombatEndedSignal>();
    signals.Declare<HybridCombatBackStateSignal>();
    signals.Declare<HybridCombatAbilityStatusSignal>();
    signals.Declare<SelectEnemyTargetSignal>();
}

void RegisterCombat() {
    AssetTypes::Add<CombatScreenStateFactory>();
    ComponentTypes::Add<CombatCameraMovementView>();
    ComponentTypes::Add<CombatClassicScene>();
    ComponentTypes::Add<CombatClassicScreen>();
    ComponentTypes::Add<CombatDebugSceneContextProvider>();
    ComponentTypes::Add<CombatHybridScene>();
    ComponentTypes::Add<CombatHybridScreen>();
    ComponentTypes::Add<CombatScreenBase>();
    ComponentTypes::Add<DungeonSettings>();
    ComponentTypes::Add<EnvironmentSettings>();
    ComponentTypes::Add<LocatorPoint>();
    ComponentTypes::Add<Room>();
    ComponentTypes::Add<TeamSpawnPoint>();
    ComponentTypes::Add<TurnBanner>();
}

} // namespace Korvane::Client
