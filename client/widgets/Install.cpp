/*
 * Keeps two lists that don't depend on each other. InstallWidgets tells the container how to
 * supply the widgets' services and needs that container; RegisterWidgets enters component types in
 * ComponentTypes and takes no argument. A new component that content is to name needs both its
 * include and its line here.
 */
#include "client/widgets/Install.h"
#include "client/foundation/objects/GameObjectPoolService.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/services/exchange/PurchaseService.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "client/widgets/ParticleSystemPoolable.h"
#include "client/widgets/SlideIn.h"
#include "client/widgets/controls/FeatureGatedButton.h"
#include "client/widgets/controls/Tab.h"
#include "client/widgets/controls/TapSounds.h"
#include "client/widgets/controls/ToggleButton.h"
#include "client/widgets/controls/UiActiveHandler.h"
#include "client/widgets/indicators/CountdownCaption.h"
#include "client/widgets/indicators/DefaultProgressBar.h"
#include "client/widgets/indicators/StarsProgressBar.h"
#include "client/widgets/indicators/TimerView.h"
#include "client/widgets/indicators/XpBar.h"
#include "client/widgets/lists/ExpandableResources.h"
#include "client/widgets/lists/ParallaxLayer.h"
#include "client/widgets/lists/ScrollLinked.h"
#include "client/widgets/messages/CombatLog.h"
#include "client/widgets/messages/TextMessage.h"
#include "client/widgets/resources/PlayerResourceItem.h"
#include "client/widgets/resources/RefillButtonClickedCommand.h"
#include "client/widgets/resources/ResourceCostView.h"
#include "client/widgets/resources/ResourceItem.h"
#include "client/widgets/resources/ResourceView.h"
#include "client/widgets/resources/ResourceViewController.h"
#include "client/widgets/resources/RewardView.h"
#include "client/widgets/shop/ShopItemView.h"
#include "client/widgets/shop/ShopScreen.h"
#include "client/widgets/tooltips/AbilityTooltipPresenter.h"
#include "client/widgets/tooltips/HoverableButton.h"
#include "client/widgets/tooltips/TooltipPresenter.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

void InstallWidgets(Container& container) {
    // Bound under its interface and not its own type, so it is reached as one of the
    // IInitializable services.
    container.Bind<IInitializable>().To<TapSounds>().AsSingle();
    // Transient, so each request gets a presenter of its own and two timers don't share one. The
    // single bindings around it hand the same instance to all who ask.
    container.Bind<ITimerPresenter>().To<TimerPresenter>().AsTransient();
    container.Bind<RefillButtonClickedCommand>().AsSingle();
    container.Bind<TextMessageFactory>().AsSingle();
}

// Local to this source, so these types become known only through the call in RegisterWidgets; the
// same goes for RegisterTooltips.
static void RegisterResourceWidgets() {
    ComponentTypes::Add<ExpandableResources>();
    ComponentTypes::Add<PlayerResourceItem>();
    ComponentTypes::Add<ResourceCostView>();
    ComponentTypes::Add<ResourceItem>();
    ComponentTypes::Add<ResourceView>();
    ComponentTypes::Add<ResourceViewController>();
    ComponentTypes::Add<RewardView>();
}

static void RegisterTooltips() {
    // Some of these types, such as this one and TooltipInfoContainer, have no include under their
    // own names; they come with headers named after something else.
    ComponentTypes::Add<AbilityInfoCooldownView>();
    ComponentTypes::Add<AbilityTooltipInfoContainer>();
    ComponentTypes::Add<AbilityTooltipPresenter>();
    ComponentTypes::Add<HoverableButton>();
    ComponentTypes::Add<TooltipInfoContainer>();
    ComponentTypes::Add<TooltipPresenter>();
}

// Adds the two groups first and then the widgets that belong to neither. It has to run before
// content that names one of these types is loaded.
void RegisterWidgets() {
    RegisterTooltips();
    RegisterResourceWidgets();
    ComponentTypes::Add<CombatLog>();
    ComponentTypes::Add<CountdownCaption>();
    ComponentTypes::Add<DefaultProgressBar>();
    // This makes the type known and no more: its FeatureGateService arrives separately, through
    // Construct.
    ComponentTypes::Add<FeatureGatedButton>();
    ComponentTypes::Add<LeaderboardTimerView>();
    ComponentTypes::Add<MainSceneBackgroundController>();
    // UiActiveHandler, the type that FeatureGatedButton refers to, has no line of its own; the
    // handlers listed are this one and TintingUiActiveHandler.
    ComponentTypes::Add<OverlayUiActiveHandler>();
    ComponentTypes::Add<ParticleSystemPoolable>();
    ComponentTypes::Add<ScrollViewElementContainerScaler>();
    ComponentTypes::Add<ShopItemView>();
    ComponentTypes::Add<ShopScreen>();
    ComponentTypes::Add<ParallaxLayer>();
    ComponentTypes::Add<ShopTab>();
    ComponentTypes::Add<SlideIn>();
    ComponentTypes::Add<StarsProgressBar>();
    ComponentTypes::Add<Tab>();
    ComponentTypes::Add<TextMessage>();
    ComponentTypes::Add<TintingUiActiveHandler>();
    ComponentTypes::Add<ToggleButton>();
    ComponentTypes::Add<XpBar>();
}

} // namespace Korvane::Client
