/*
 * Connects the quest feature to the container and to the component registry. Shared services and
 * factories are bound once, presenters once per request. The two functions are independent: one
 * decides how objects are built, the other makes the view classes known as components.
 */
#include "client/main/quests/DailyQuestInstaller.h"
#include "client/foundation/screens/IUiService.h"
#include "client/main/quests/DailyQuestAnalytics.h"
#include "client/main/quests/button/DailyQuestButton.h"
#include "client/main/quests/button/DailyQuestPip.h"
#include "client/main/quests/dialog/DailyQuestView.h"
#include "client/services/loot/LootTableService.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "client/services/resources/IResourceFacade.h"
#include "common/container/Container.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

void InstallDailyQuests(Container& container) {
    container.Bind<QuestView::Factory>().AsSingle();
    container.Bind<DailyQuestContainerView::Factory>().AsSingle();
    container.Bind<DailyQuestAnalytics>().AsSingle();
    // This must stay single: its map of running claims lets a newly opened dialog find a claim
    // begun in an earlier one.
    container.Bind<DailyQuestClaimService>().AsSingle();
    // Presenters are transient because each keeps the view and subscriptions of one screen
    // element, which mustn't be shared between instances.
    container.Bind<DailyQuestButtonPresenter>().AsTransient();
    container.Bind<DailyQuestDialogPresenter>().AsTransient();
    container.Bind<QuestPresenter>().AsTransient();
    container.Bind<DailyQuestPipPresenter>().AsTransient();
}

void RegisterDailyQuests() {
    ComponentTypes::Add<DailyQuestButtonView>();
    ComponentTypes::Add<DailyQuestContainerView>();
    ComponentTypes::Add<DailyQuestPipView>();
    ComponentTypes::Add<DailyQuestProgressView>();
    ComponentTypes::Add<DailyQuestTimerView>();
    ComponentTypes::Add<DailyQuestView>();
    ComponentTypes::Add<QuestRewardsView>();
    ComponentTypes::Add<QuestView>();
}

} // namespace Korvane::Client
