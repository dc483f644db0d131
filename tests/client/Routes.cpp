#include "tests/client/Routes.h"

namespace Korvane::Client {

const std::vector<Route>& GetRoutes() {
    using enum UiId;
    static const std::vector<Route> routes = {
        {HeroCollectionScreen, {"HeroesButton"}},
        {HeroScreen, {"HeroesButton", "HeroCard"}},
        {HeroScreenInfoDialog, {"HeroesButton", "HeroCard", "InfoButton"}},
        {MasteryDialog, {"HeroesButton", "HeroCard", "MasteryButton"}},

        {ShopScreen, {"ShopButton"}},
        {PurchaseConfirmationDialog, {"ShopButton", "GachaTab", "GachaStall/Tiles/#0"}},
        {PurchaseConfirmationMerchantDialog, {"ShopButton", "WickerTab", "WickerStall/Tiles/#0"}},
        {GachasMainScreen, {"GachaButton"}},
        {BattlePass, {"PassButton"}},
        {BattlePassPurchaseDialog, {"PassButton", "Activate"}},
        {ResourceRefillDialog, {"Energy"}},

        {DailyQuestDialog, {"QuestsButton"}},
        {PlayerProfileDialog, {"ProfileButton"}},
        {PlayerNameChange, {"ProfileButton", "Rename"}},
        {SettingsDialog, {"SettingsButton"}},
        {LeaderboardDialog, {"LeaderboardButton"}},

        {EventSelectorScreen, {"Events"}},
        {EventLevelSelectionScreen, {"Events", "GoButton"}},
        // The leaderboard is an event's from its battle preparation on.
        {LeaderboardRewardDialog, {"Events", "GoButton", "BATTLE", "HomeButton", "LeaderboardButton", "EventRewards"}},
        {PublicPlayerProfileDialog,
         {"Events", "GoButton", "BATTLE", "HomeButton", "LeaderboardButton", "Wobbly Wilma"}},

        {DungeonInfoDialog, {"PlayButton", "meadow_01"}},
        {MultiAutoBattleDialog, {"PlayButton", "meadow_01", "AutoBattle"}},
        {BattlePreparation, {"PlayButton", "meadow_01", "Start"}},
    };
    return routes;
}

Sandbox::NewPlayer GetPlayerForRoutes() {
    return Sandbox::NewPlayer().Level(20).Finished("meadow_06").Has("energy_campaign", 500).Has("currency_soft", 2000);
}

} // namespace Korvane::Client
