/*
 * Hands out daily gifts, quest rewards and battle pass tiers, and answers what has been claimed.
 * Progress and claims are kept in the day and season counters, keyed by the player's local date,
 * so a new day or month starts from zeros without a reset. The claiming methods check first, then
 * record the claim and then grant the reward. Passes aren't stored: they are built from a template
 * and the month whenever they are needed. Other rules report progress through AddQuestProgress,
 * and ClaimQuest later compares it with the quest's target.
 */
#include "sandbox/rules/economy/Rewards.h"
#include "common/tasks/Clock.h"
#include "sandbox/rules/Find.h"
#include "sandbox/rules/economy/Balances.h"
#include "sandbox/rules/economy/Loot.h"
#include "sandbox/rules/player/Counters.h"

namespace Korvane::Sandbox {

static void VerifyCurrentDate(const Date& date, DateTime present) {
    // No date means the present one and passes. The time of day is cut off before comparing, so
    // present must itself be a plain date: today for quests, the first of the month for the pass.
    if (date && date->Date() != present) throw Forbidden("Too late for that day.");
}

// ---- gifts --------------------------------------------------------------------------------------------------------

DailyGiftResult ClaimGift(Player& player, int index) {
    const auto gifts = player.Data->Configs.Get<DailyGiftsConfig>()->Gifts;
    if (index < 0 || index >= int(gifts.size())) throw NotFound("Gift", std::to_string(index));
    const auto& gift = gifts[std::size_t(index)];
    auto& claimed = GetMutableDay(player, GetToday(player)).Gifts;

    const GiftClaimedAt now{DateTimeProvider::UtcNow(), GetLocalTime(player.Profile)};
    // For index 0 this looks up -1, which is never stored because negative indexes are refused
    // above.
    const auto* before = claimed.Get(index - 1);
    if (index > 0 && !before) throw Forbidden("Previous gift not yet claimed.");
    // The first gift's delay counts from local midnight, the others' from the claim before. With a
    // delay of 30 the first gift opens at 00:30, and a later one half an hour after its
    // predecessor.
    const auto since = before ? before->Local : GetToday(player);
    if (now.Local < since + std::chrono::minutes(gift.DelayInMinutes))
        throw Forbidden("Gift cannot be claimed too soon after previous gift.");
    if (claimed.contains(index)) throw Forbidden("Gift already claimed.");

    // Stored in today's entry, so the chain of gifts starts again at index 0 tomorrow.
    claimed[index] = now;
    AddQuestProgress(player, &DailyQuestsConfig::DailyGiftsClaimed);
    return {player.Profile.Id, index, now, GrantLoot(player, gift.Rewards.Resources, gift.Rewards.LootTableId)};
}

OrderedMap<int, GiftClaimedAt> GetClaimedGifts(const Player& player) { return GetDay(player, GetToday(player)).Gifts; }

NewUserGiftResult ClaimNewUserGift(const Player&) { throw Forbidden("There are no such gifts."); }

NewUserGiftClaim GetClaimedNewUserGift(const Player& player) { return {.PlayerId = player.Profile.Id}; }

// ---- quests -------------------------------------------------------------------------------------------------------

void AddQuestProgress(Player& player, std::shared_ptr<const DailyQuest> DailyQuestsConfig::* quest, int times) {
    // The config field may be null, in which case the event counts for no quest and nothing is
    // stored.
    if (const auto& counted = player.Data->Quests.Config().*quest)
        GetMutableDay(player, GetToday(player)).Quests[counted->Id] += times;
}

OrderedMap<std::string, std::int64_t> GetQuestStatus(const Player& player, const Date& date) {
    const auto done = GetDay(player, date.value_or(GetToday(player))).Quests;
    const auto& others = player.Data->Quests.Config().OtherQuestsCompleted;
    OrderedMap<std::string, std::int64_t> status;
    std::int64_t completed = 0;
    for (const auto& quest : player.Data->Quests.All()) {
        // Quests without progress are listed with 0, so the result covers all quests and not just
        // those begun.
        const auto* times = done.Get(quest->Id);
        status[quest->Id] = times ? *times : 0;
        // The quest that counts other quests is left out, or it would count itself. Progress of 1,
        // 2 and 5 against targets of 1, 3 and 5 gives 2 completed.
        completed += quest != others && status[quest->Id] >= quest->TimesToComplete;
    }
    // Replaces whatever was stored for this quest, as its progress is derived from the others.
    // This has to follow the loop, when the count is final.
    if (others && status.contains(others->Id)) status[others->Id] = completed;
    return status;
}

std::vector<std::string> GetClaimedQuests(const Player& player, const Date& date) {
    return GetDay(player, date.value_or(GetToday(player))).ClaimedQuests;
}

LootResults ClaimQuest(Player& player, const std::string& questId, const Date& date) {
    const auto quest = player.Data->Quests.Get(questId);
    if (!quest) throw NotFound("Quest", questId);
    VerifyCurrentDate(date, GetToday(player));
    // A date that gets here is today's, so the status read is from the same day as the claims
    // below.
    if (GetQuestStatus(player, date).at(questId) < quest->TimesToComplete) throw Forbidden("Not finished yet.");
    auto& claimed = GetMutableDay(player, GetToday(player)).ClaimedQuests;
    // The list belongs to the day, so the same quest can be claimed again tomorrow.
    if (std::ranges::count(claimed, questId)) throw Forbidden("Claimed already.");
    claimed.push_back(questId);
    const auto& rewards = quest->Rewards;
    return GrantLoot(player,
                     {{ResourceIds::SoftCurrency, rewards.SoftCurrencyAmount},
                      {ResourceIds::PlayerExperience, rewards.PlayerExperience}},
                     rewards.LootTableId);
}

// ---- battle pass --------------------------------------------------------------------------------------------------

static BattlePass GetBattlePass(const GameData& data, DateTime month) {
    auto pass = data.ServerOnly.BattlePass;
    // The month has to be its first day, because this text becomes the pass's id.
    pass.Id = month.DateText();
    pass.CreatedAt = month.AddMonths(-1).WithKind(DateTime::Kind::Utc); // in time for clients that ask for what is new
    pass.ValidFor = {month.Year(), month.Month()};

    auto heroes = data.Characters.GetAll();
    std::erase_if(heroes, [](const auto& character) { return !character->HeroAttributes; });
    // The heroes take turns by month, in the order of the game data. With 10 heroes, March takes
    // index 2 and December takes 11 % 10 = 1. Adding or removing a hero can therefore change whose
    // tokens a month gives.
    const auto& hero = heroes.at(std::size_t(month.Month() - 1) % heroes.size());
    // Rewards that name the placeholder resource get the hero's tokens instead. Tiers may lack a
    // reward on either track, hence the null check.
    for (auto& tier : pass.Rewards)
        for (auto* reward : {&tier.FreeReward, &tier.PremiumReward})
            if (*reward && (*reward)->ResourceId == ServerOnlyData::TokensOfTheMonth)
                (*reward)->ResourceId = hero->HeroAttributes->TokenResourceId;
    return pass;
}

std::vector<BattlePass> GetBattlePasses(const Player& player) {
    const auto month = GetToday(player).FirstOfMonth();
    return {GetBattlePass(*player.Data, month), GetBattlePass(*player.Data, month.AddMonths(1))};
}

bool HasBattlePass(const Player& player, const Date& date) {
    // The profile holds the first day of the month the pass was bought for, so the date is brought
    // to the first of its month too.
    return player.Profile.BattlePassSeason == date.value_or(GetToday(player)).FirstOfMonth();
}

std::int64_t GetSeasonScore(const Player& player, const Date& date) {
    return GetSeason(player, date.value_or(GetToday(player))).Score;
}

// Returns a reference into the season, so that a claim can be added through it. Unknown track
// names end here for reading and claiming alike.
static std::vector<int>& ClaimsOf(SeasonCounters& season, const std::string& track) {
    if (track == "free") return season.FreeClaims;
    if (track == "premium") return season.PremiumClaims;
    throw NotFound("Track", track);
}

std::vector<int> GetClaimedPassRewards(const Player& player, const std::string& track, const Date& date) {
    // A copy, because ClaimsOf needs a mutable season and a read must not create an entry.
    auto season = GetSeason(player, date.value_or(GetToday(player)));
    return ClaimsOf(season, track);
}

BattlePassClaimResults ClaimPassReward(Player& player, const std::string& track, int index, const Date& date) {
    const auto month = GetToday(player).FirstOfMonth();
    const auto tiers = GetBattlePass(*player.Data, month).Rewards;
    auto& season = GetMutableSeason(player, month);
    auto& claimed = ClaimsOf(season, track);
    if (index < 0 || index >= int(tiers.size())) throw NotFound("Tier", std::to_string(index));
    const auto& tier = tiers[std::size_t(index)];
    const bool isPremium = track == "premium";
    const auto& reward = isPremium ? tier.PremiumReward : tier.FreeReward;
    // A tier without a reward on this track is answered like a tier that doesn't exist.
    if (!reward) throw NotFound("Tier", std::to_string(index));

    // Both sides are first days of a month, so any day of the present month is accepted: on 3 May,
    // 17 May passes and 30 April doesn't.
    if (date) VerifyCurrentDate(date->FirstOfMonth(), month);
    if (season.Score < tier.ScoreRequired) throw Forbidden("Not enough stars yet.");
    // Claims are tier indexes kept per track, so claiming a tier's free reward leaves its premium
    // one open.
    if (std::ranges::count(claimed, index)) throw Forbidden("Claimed already.");
    if (isPremium && !OwnsBattlePass(player.Profile)) throw Forbidden("You need the battle pass.");

    claimed.push_back(index);
    Grant(player, reward->ResourceId, reward->Quantity);
    return {GetAffectedResources(player)};
}

} // namespace Korvane::Sandbox
