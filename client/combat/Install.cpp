#include "client/combat/Install.h"
#include "client/combat/CombatService.h"
#include "client/combat/CombatServices.h"
#include "client/combat/camera/CombatCameraMovement.h"
#include "client/combat/classic/CombatClassicScene.h"
#include "client/combat/classic/CombatClassicScreen.h"
#include "client/combat/directors/WaveStartedDirector.h"
#include "client/combat/directors/abilities/HybridAbilityExecutionDirector.h"
#include "client/combat/end/CombatEndedDirector.h"
#include "client/combat/hud/Register.h"
#include "client/combat/hud/classic/AbilitiesPresenter.h"
#include "client/combat/hud/classic/AutoCombatPresenters.h"
#include "client/combat/hud/controls/CombatSpeedPresenter.h"
#include "client/combat/hud/end/VictoryScreenView.h"
#include "client/combat/hud/hand/IDeckView.h"
#include "client/combat/hud/moves/MovesCounterContainerView.h"
#include "client/combat/hud/overlays/RoomIndicatorView.h"
#include "client/combat/hud/turn_order/TurnOrderPresenter.h"
#include "client/combat/input/AbilityCardMessages.h"
#include "client/combat/scene/CombatDebugSceneContextProvider.h"
#include "client/combat/scene/CombatHybridScene.h"
#include "client/combat/scene/HybridCombatSignals.h"
#include "client/combat/screen/CombatHybridScreen.h"
#include "client/combat/screen/TurnBanner.h"
#include "client/presentation/environment/EnvironmentLoader.h"
#include "client/widgets/messages/UiEventMessages.h"
#include "common/events/SignalBus.h"
#include "engine/animation/animator/Animator.h"
#include "engine/assets/ComponentServices.h"
#include "engine/assets/Types.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {

void InstallCombat(Container& container) {
    container.Bind<CombatCameraMovementPresenter>().AsTransient();
    container.Bind<RoomIndicatorPresenter>().AsTransient();
    container.Bind<VictoryScreenPresenter>().AsTransient();
    container.Bind<CombatService>().AsSingle();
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
    RegisterCombatHud();
    AssetTypes::Add<CombatScreenStateFactory>();
    ComponentTypes::Add<CombatCameraMovementView>();
    ComponentTypes::Add<CombatClassicScene>();
    ComponentTypes::Add<CombatClassicScreen>();
    ComponentTypes::Add<CombatDebugSceneContextProvider>();
    ComponentTypes::Add<CombatHybridScene>();
    ComponentTypes::Add<CombatHybridScreen>();
    ComponentTypes::Add<CombatScreenBase>();
    ComponentTypes::Add<DungeonSettings>();
    ComponentTypes::Add<LocatorPoint>();
    ComponentTypes::Add<TeamSpawnPoint>();
    ComponentTypes::Add<TurnBanner>();
}

} // namespace Korvane::Client
