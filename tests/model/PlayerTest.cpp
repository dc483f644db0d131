#include "model/platform/AppEnv.h"
#include "model/player/PlayerNameBuilder.h"
#include "model/rewards/DailyQuests.h"
#include "tests/model/GameData.h"
#include <gtest/gtest.h>

using namespace Korvane::Model;

TEST(AppEnv, TruncatesUtcOffsetToQuarterHours) {
    const std::pair<int, int> offsets[] = {{19800, 330}, {-12600, -210}, {899, 0},
                                           {-899, 0},    {50400, 840},   {-43200, -720}};
    for (const auto& [seconds, minutes] : offsets)
        EXPECT_EQ(GetUtcOffsetInMinutes({.UtcOffsetInSeconds = seconds}), minutes);
    for (const int seconds : {51300, -44100})
        EXPECT_THROW(GetUtcOffsetInMinutes({.UtcOffsetInSeconds = seconds}), ArgumentException);
}

TEST(DailyQuests, ListsOnlyEnabledQuests) {
    const GameData<ConfigItem> configs(R"([{"Id":"DailyQuests","Value":{
        "OtherQuestsCompleted":{"Id":"all"},"HeroLeveledUp":{"Id":"level","IsDisabled":true},
        "GachaClaimed":{"Id":"twice"},"CampaignDungeonCompleted":{"Id":"win","IsDisabled":false},
        "QuickCombatCompleted":{"Id":"twice"}}}])");
    const ReadOnlyConfigHandler handler(configs);
    const DailyQuests quests(handler);
    std::string ids;
    for (const auto& quest : quests.All()) ids += quest->Id + " ";
    EXPECT_EQ(ids, "win twice twice all ");
    EXPECT_EQ(quests.Get("all"), quests.Config().OtherQuestsCompleted);
    EXPECT_EQ(quests.Get("level"), nullptr);
    EXPECT_THROW(quests.Get("twice"), InvalidOperationException);
}

TEST(PlayerNameBuilder, SuffixComesFromTheProfileId) {
    const auto name = PlayerNameBuilder::Build(Guid::Parse("03020100-0504-0706-0809-0a0b0c0d0e0f"));
    EXPECT_GT(name.find('#'), 0u);
    EXPECT_EQ(name.substr(name.find('#')), "#AAECAw");
}
