#pragma once
#include "model/rewards/BattlePass.h"
#include "model/rewards/DailyQuests.h"
#include "sandbox/Player.h"

// Gifts, daily quests and the battle pass. A date selects another day or month, which can be read but not claimed.

namespace Korvane::Sandbox {

using Date = std::optional<DateTime>;

DailyGiftResult ClaimGift(Player& player, int index);
OrderedMap<int, GiftClaimedAt> GetClaimedGifts(const Player& player);
NewUserGiftResult ClaimNewUserGift(const Player& player);
NewUserGiftClaim GetClaimedNewUserGift(const Player& player);

/// Adds progress to the quest in that config field, if there is one.
void AddQuestProgress(Player& player, std::shared_ptr<const DailyQuest> DailyQuestsConfig::* quest, int times = 1);
LootResults ClaimQuest(Player& player, const std::string& questId, const Date& date);
OrderedMap<std::string, std::int64_t> GetQuestStatus(const Player& player, const Date& date);
std::vector<std::string> GetClaimedQuests(const Player& player, const Date& date);

/// The passes of the present and the next month.
std::vector<BattlePass> GetBattlePasses(const Player& player);
/// Whether the player has bought the pass of the date's month.
bool HasBattlePass(const Player& player, const Date& date);
std::int64_t GetSeasonScore(const Player& player, const Date& date);
BattlePassClaimResults ClaimPassReward(Player& player, const std::string& track, int index, const Date& date);
std::vector<int> GetClaimedPassRewards(const Player& player, const std::string& track, const Date& date);

} // namespace Korvane::Sandbox
