#include "client/main/Install.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/main/events/EventService.h"
#include "client/main/leaderboards/EventLeaderboardServices.h"
#include "client/main/quests/DailyQuestAnalytics.h"
#include "client/main/quests/DailyQuestService.h"
#include "client/map/dungeons/DungeonService.h"
#include "client/map/islands/IslandService.h"
#include "common/container/Container.h"
#include "common/events/SignalBus.h"

namespace Korvane::Client {

void InstallLeaderboards(Container& container) {
    container.Bind<GlobalLeaderboardService>().AsSingle();
    container.Bind<EventLeaderboardService>().AsSingle();
    container.Bind<MultiplayerLeaderboardService>().AsSingle();
}

void InstallEvents(Container& container) { container.Bind<EventService>().AsSingle(); }

void InstallDailyQuests(Container& container) {
    container.Bind<DailyQuestService>().AsSingle();
    container.Bind<DailyQuestAnalytics>().AsSingle();
    auto& signals = container.Get<SignalBus>();
    signals.Declare<DailyQuestEndDaySignal>();
    signals.Declare<DailyQuestClaimedQuestSignal>();
    signals.Declare<DailyQuestTooltipSignal>();
    signals.Declare<DailyQuestClosedSignal>();
    signals.Declare<DailyQuestUpdateSignal>();
}

} // namespace Korvane::Client
