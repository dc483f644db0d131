#include "sandbox/rules/economy/Loot.h"
#include "sandbox/NewPlayer.h"
#include <gmock/gmock.h>

namespace Korvane::Sandbox {

struct Loot : testing::Test {
    std::vector<ResourceQuantity> Roll(const char* lootTableId) { return GrantLoot(player, {}, lootTableId).Rewards; }

    const std::shared_ptr<const GameData> data = LoadGameData("sandbox/data", {"tests/data"});
    Player player = NewPlayer().Create(*data, 1);
};

TEST_F(Loot, PityGuaranteesRareItems) {
    std::map<std::string, int> last, longestWait;
    for (int roll = 1; roll <= 1000; ++roll) {
        const auto rewards = Roll("loot_wardrobe");
        ASSERT_EQ(rewards.size(), 1u);
        auto& before = last[rewards[0].ResourceId];
        auto& longest = longestWait[rewards[0].ResourceId];
        longest = std::max(longest, roll - before);
        before = roll;
    }
    // Due after 12 rolls, or 40. When several are due, they come one after the other.
    for (const auto* hero : {"token_grunda", "token_liss", "token_hedda"}) EXPECT_LE(longestWait[hero], 12 + 3) << hero;
    EXPECT_LE(longestWait["ascension_catalyst"], 40 + 3);
    EXPECT_GT(longestWait["ascension_catalyst"], 12);
}

TEST_F(Loot, NobodyWaitsLongerForTheFirstRareItem) {
    const auto isRare = [](const std::string& id) {
        return id == "token_grunda" || id == "token_liss" || id == "token_hedda";
    };
    int longest = 0;
    for (int seed = 1; seed <= 200; ++seed) {
        player = NewPlayer().Create(*data, seed);
        int rolls = 1;
        while (!isRare(Roll("loot_wardrobe")[0].ResourceId)) ++rolls;
        longest = std::max(longest, rolls);
    }
    EXPECT_EQ(longest, 12);
}

TEST_F(Loot, OneTimeItemsDropOnce) {
    const auto sunbeads = testing::Contains(ResourceQuantity{"currency_hard", 5});
    EXPECT_THAT(Roll("loot_meadow_01"), sunbeads);
    EXPECT_THAT(Roll("loot_meadow_01"), testing::Not(sunbeads));
    EXPECT_THAT(Roll("loot_meadow_02"), sunbeads);
}

} // namespace Korvane::Sandbox
