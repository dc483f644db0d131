/*
 * Sets up the main part of the client in two steps. InstallMain tells the container how to make
 * presenters and services, and RegisterMain enters asset and component types in the static
 * registries. Both first call the functions for leaderboards, events and daily quests, and then
 * add what belongs to the main screens themselves.
 */
#include "client/main/Install.h"
#include "client/main/events/EventsInstaller.h"
#include "client/main/gachas/GachaConfiguration.h"
#include "client/main/gachas/GachaDropChanceView.h"
#include "client/main/gachas/GachasMainScreen.h"
#include "client/main/goodbye/GoodbyeMessage.h"
#include "client/main/leaderboards/LeaderboardInstaller.h"
#include "client/main/profile/PlayerLevelUpDialog.h"
#include "client/main/profile/PlayerNameChangeDialog.h"
#include "client/main/profile/PlayerProfileDialog.h"
#include "client/main/quests/DailyQuestInstaller.h"
#include "client/main/refill/ResourceRefillDialogView.h"
#include "client/main/scene/LoadingOverlay.h"
#include "client/main/scene/MainScene.h"
#include "client/main/screen/MainScreen.h"
#include "client/main/settings/PagedSettingsDialogueView.h"
#include "client/main/settings/SettingsDialogPresenter.h"
#include "client/main/settings/UiActionAnalytics.h"
#include "common/container/Container.h"
#include "common/events/SignalBus.h"
#include "engine/assets/Resources.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

void InstallMain(Container& container) {
    InstallLeaderboards(container);
    InstallEvents(container);
    InstallDailyQuests(container);
    // AsTransient gives each request a presenter of its own, while the AsSingle bindings below
    // share one object.
    container.Bind<GachasMainScreenPresenter>().AsTransient();
    container.Bind<GachaDisplayPresenter>().AsTransient();
    // Users ask for the interface, so the implementation can be exchanged on this line alone.
    container.Bind<IUiActionAnalytics>().To<UiActionAnalytics>().AsSingle();
    container.Bind<SettingsDialogPresenter>().AsSingle();
    container.Bind<ResourceRefillDialogPresenter>().AsSingle();
    container.Bind<GoodbyeMessageLoader>().AsSingle();
}

void RegisterMain() {
    RegisterLeaderboards();
    RegisterDailyQuests();
    RegisterEvents();
    // A type that content names needs a line here or in one of the functions called above.
    AssetTypes::Add<GachaConfiguration>();
    AssetTypes::Add<LevelSelectStateFactory>();
    AssetTypes::Add<MainStateFactory>();
    AssetTypes::Add<MerchantStateFactory>();
    AssetTypes::Add<ResourceRefillStateFactory>();
    ComponentTypes::Add<GachaDropChanceView>();
    ComponentTypes::Add<GachaDisplayView>();
    ComponentTypes::Add<GachasMainScreen>();
    ComponentTypes::Add<GoodbyeMessageView>();
    ComponentTypes::Add<LoadingOverlay>();
    ComponentTypes::Add<MainScene>();
    ComponentTypes::Add<MainScreen>();
    ComponentTypes::Add<PagedSettingsDialogueView>();
    ComponentTypes::Add<PlayerLevelUpDialog>();
    ComponentTypes::Add<PlayerNameChangeDialog>();
    ComponentTypes::Add<PlayerProfileDialog>();
    // PlayerProfilePresenter is registered as a component, unlike the presenters that InstallMain
    // binds in the container.
    ComponentTypes::Add<PlayerProfilePresenter>();
    ComponentTypes::Add<PurchaseButton>();
    ComponentTypes::Add<ResourceRefillDialogView>();
}

} // namespace Korvane::Client
