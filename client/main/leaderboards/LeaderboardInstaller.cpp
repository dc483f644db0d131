/*
 * Binds the leaderboard's services and presenters in the container, and registers its asset and
 * component types. The two functions are independent of each other: one decides how objects are
 * shared, the other which types are known by reflection.
 */
#include "client/main/leaderboards/LeaderboardInstaller.h"
#include "client/main/leaderboards/dialogs/LeaderboardDialog.h"
#include "client/main/leaderboards/dialogs/LeaderboardPublicPlayerProfileDialog.h"
#include "client/main/leaderboards/dialogs/LeaderboardRewardsDialog.h"
#include "common/container/Container.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

void InstallLeaderboards(Container& container) {
    container.Bind<GlobalLeaderboardService>().AsSingle();
    // This service and the multiplayer one remember the board they were last initialized for. As
    // single instances they share that choice with everyone who receives them.
    container.Bind<EventLeaderboardService>().AsSingle();
    container.Bind<MultiplayerLeaderboardService>().AsSingle();
    container.Bind<LeaderboardContextResolver>().AsSingle();
    container.Bind<GameObjectPoolFactory<LeaderboardPlayerEntry>>().AsSingle();
    // Presenters are transient, so each request gets a fresh one without the state of an earlier
    // dialog.
    container.Bind<LeaderboardPresenter>().AsTransient();
    container.Bind<LeaderboardRewardsPresenter>().AsTransient();
}

void RegisterLeaderboards() {
    AssetTypes::Add<LeaderboardStateFactory>();
    ComponentTypes::Add<LeaderboardDialog>();
    ComponentTypes::Add<LeaderboardPlayerEntry>();
    ComponentTypes::Add<LeaderboardPublicPlayerProfileDialog>();
    ComponentTypes::Add<LeaderboardPublicPlayerProfileTeamCharacter>();
    ComponentTypes::Add<LeaderboardReward>();
    ComponentTypes::Add<LeaderboardRewardEntry>();
    ComponentTypes::Add<LeaderboardRewardsDialog>();
}

} // namespace Korvane::Client
