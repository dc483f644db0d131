/*
 * Does a round of chores by taps, each beginning and ending in the hub so that they can follow one
 * another. A chore first looks for the mark on its hub button, or for a high enough balance, and
 * does nothing without it. Gifts and pass rewards come before the chests, so that currency they
 * bring can be spent in the same round.
 */
#include "tests/campaign/Errands.h"
#include "client/services/battlepass/BattlePassService.h"
#include "client/store/battlepass/tiers/BattlePassListItemData.h"

namespace Korvane::Client {

/// Taps, sees the rewards, and closes them.
static void Collect(const Navigator& navigator, const std::vector<std::string>& taps) {
    // Remembered so that Collect can be repeated from the same screen, whichever that is.
    const auto screen = App::Topmost();
    navigator.Open({UiId::RewardsScreen, taps});
    navigator.ReturnTo(screen);
}

static void ClaimGift(const Navigator& navigator) {
    if (!navigator.Find("ShopButton/Banner")) return;
    navigator.Open({UiId::ShopScreen, {"ShopButton", "GiftsTab"}});
    Collect(navigator, {"GiftsStall/Free"});
    navigator.GoHome();
}

static void ClaimQuests(const Navigator& navigator) {
    if (!navigator.Find("QuestsButton/Pip")) return;
    navigator.Tap("QuestsButton");
    // The pip announces at least one reward, so the first Collect needs no check.
    do Collect(navigator, {"Collect"});
    while (navigator.Find("Collect"));
    navigator.GoHome();
}

static void ClaimPassRewards(const Navigator& navigator) {
    if (!navigator.Find("PassButton/Pip")) return;
    navigator.Tap("PassButton");
    const auto tiers = GetBattlePassTiers(GetService<BattlePassService>());
    // The tiers' paths count from 1 while the index counts from 0: the first tier's free reward is
    // Tiers/#1/Free/#0.
    for (std::size_t tier = 0; tier < tiers.size(); ++tier)
        if (tiers[tier].Free.IsClaimable()) Collect(navigator, {"Tiers/#" + std::to_string(tier + 1) + "/Free/#0"});
    navigator.GoHome();
}

static void OpenChests(const Navigator& navigator) {
    struct Chest {
        std::string name, currency;
        int balance; // from which on the player opens it
    };
    // A balance equal to the threshold is enough, and chests are opened until it falls below.
    for (const auto& chest : {Chest{"WardrobeGacha", "currency_hard", 80}, {"DrawerGacha", "currency_soft", 3000}})
        while (App::Has(chest.currency) >= chest.balance) {
            // Only the first chest starts in the hub. After that, Collect returns to the screen
            // with the chests.
            if (App::Topmost() == UiId::MainScreen) navigator.Tap("GachaButton");
            Collect(navigator, {chest.name + "/Open", "Buy"});
        }
    navigator.GoHome();
}

void RunErrands(const Navigator& navigator) {
    navigator.GoHome();
    navigator.app.Wait(1.5); // the buttons' pips follow
    ClaimGift(navigator);
    ClaimPassRewards(navigator);
    OpenChests(navigator);
    ClaimQuests(navigator);
}

} // namespace Korvane::Client
