/*
 * Sets up the dungeon info feature in two separate steps. `InstallDungeonInfo` binds the services,
 * commands and presenters in the container, with helpers for the daily limits and the auto
 * battles; `RegisterDungeonInfo` adds the view components to the type registry. Shared services
 * are bound as single, while commands and presenters are transient, so each request gets its own.
 */
#include "client/map/dungeon_info/DungeonInfoInstaller.h"
#include "client/map/auto_battle/AutoBattleButtonView.h"
#include "client/map/auto_battle/AutoBattleCommands.h"
#include "client/map/auto_battle/DungeonCostProvider.h"
#include "client/map/auto_battle/MultiAutoBattleDialogView.h"
#include "client/map/daily_limit/DailyLimitCalculators.h"
#include "client/map/daily_limit/DailyLimitResetCostProvider.h"
#include "client/map/daily_limit/ResetDailyLimitCommand.h"
#include "client/map/daily_limit/ResetDailyLimitDialogView.h"
#include "client/map/dungeon_info/DungeonInfoView.h"
#include "client/map/dungeon_info/DungeonRewardsProvider.h"
#include "common/data/ConfigHandler.h"
#include "engine/assets/Types.h"
#include "gateway/ApiGatewayClient.h"
#include "model/store/Purchases.h"

namespace Korvane::Client {

static void InstallDailyLimits(Container& container) {
    using Composite = CompositeDailyLimitCalculator;
    // Three bindings serve one interface. The condition keeps these two for the composite's list,
    // so that other classes asking for a calculator get the composite. Without it they would face
    // three candidates.
    container.Bind<IDailyLimitCalculator>().To<RemainingDailyLimitCalculator>().OnlyFor<Composite>().AsSingle();
    container.Bind<IDailyLimitCalculator>().To<AffordedDailyLimitCalculator>().OnlyFor<Composite>().AsSingle();
    container.Bind<IDailyLimitCalculator>().To<Composite>().AsSingle();
    // Read from the config handler on request, so the gateway client isn't needed while the
    // bindings are made.
    container.Bind<const ResetDailyLimitConfig>()
        .FromMethod([](Container& services) {
            return services.Get<Gateway::ApiGatewayClient>().ConfigHandler().Get<ResetDailyLimitConfig>();
        })
        .AsTransient();
    container.Bind<DailyLimitResetCostProvider>().AsSingle();
    container.Bind<ResetDailyLimitCommand>().AsTransient();
    // Transient because it holds the state of one dialog: the view, the node and the price shown.
    container.Bind<ResetDailyLimitDialogPresenter>().AsTransient();
}

static void InstallAutoBattles(Container& container) {
    container.Bind<DungeonCostProvider>().AsSingle();
    container.Bind<DungeonInfoAutoBattleCommand>().AsTransient();
    container.Bind<AutoBattleCommand>().AsTransient();
    container.Bind<AutoBattleButtonViewRefresher>().AsSingle();
    container.Bind<AutoBattleButtonPresenter>().AsTransient();
    container.Bind<MultiAutoBattleDialogPresenter>().AsTransient();
}

void InstallDungeonInfo(Container& container) {
    container.Bind<DungeonRewardsProvider>().AsSingle();
    container.Bind<DungeonRewardsPresenter>().AsTransient();
    container.Bind<DungeonInfoPresenter>().AsTransient();
    InstallDailyLimits(container);
    InstallAutoBattles(container);
}

void RegisterDungeonInfo() {
    ComponentTypes::Add<DungeonInfoView>();
    ComponentTypes::Add<DungeonRewardsView>();
    ComponentTypes::Add<DungeonEnemyInfoView>();
    ComponentTypes::Add<DungeonDailyLimitView>();
    ComponentTypes::Add<ResetDailyLimitDialogView>();
    ComponentTypes::Add<AutoBattleButtonView>();
    ComponentTypes::Add<MultiAutoBattleDialogView>();
}

} // namespace Korvane::Client
