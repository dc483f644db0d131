#include "model/heroes/CharacterTags.h"
#include "model/heroes/ProgressionConfigs.h"
#include "model/heroes/StatsCalculator.h"
#include "tests/model/GameData.h"
#include <gtest/gtest.h>

using namespace Korvane::Model;

TEST(StatsDictionary, TracksClampedDeltas) {
    StatsDictionary stats;
    stats.Set(Stat::Attack, 5);
    EXPECT_FALSE(stats.IsDirty());

    FixedPoint delta;
    EXPECT_EQ(stats.Modify(Stat::Shield, -5, 0, 10, delta), 0);
    EXPECT_EQ(delta, 0);
    EXPECT_TRUE(stats.IsDirty());
    EXPECT_TRUE(stats.IsDirty(Stat::Shield));
    EXPECT_FALSE(stats.IsDirty(Stat::Attack));

    EXPECT_EQ(stats.Modify(Stat::Attack, 50, 0, 15, delta), 15);
    EXPECT_EQ(delta, 10);
    stats.Modify(Stat::Attack, -4, 0, 15, delta);
    EXPECT_EQ(stats.GetDelta(Stat::Attack), 6);
    stats.ResetDeltas();
    EXPECT_FALSE(stats.IsDirty());
    EXPECT_EQ(stats.Get(Stat::Attack), 11);
    EXPECT_THROW(stats.Get(Stat(-1)), std::out_of_range);
}

TEST(Stats, GetReturnsTheFieldOfTheSameName) {
    const Stats stats{.Health = 1, .Attack = 2, .Spirit = 3, .Shield = 4, .Critical = 5, .Speed = 6};
    for (const auto stat : {Stat::Health, Stat::Attack, Stat::Spirit, Stat::Shield, Stat::Critical, Stat::Speed}) {
        const auto field = json::parse(ToJson(stats)).at(NameOf(stat));
        EXPECT_EQ(Get(stats, stat).ToString(), field.as_string()) << NameOf(stat);
    }
    EXPECT_THROW(Get(stats, Stat::HealFactor), NotSupportedException);
}

TEST(Character, HasTags) {
    Character plain, tagged;
    tagged.Tags = {"Kitchen", "Human"};
    EXPECT_TRUE(HasTag(tagged, "Human") && !HasTag(tagged, "human") && !HasTag(plain, "Human"));
    EXPECT_TRUE(HasAnyTag(tagged, {"Orc", "Human"}) && !HasAnyTag(plain, {"Human"}) && HasAnyTag(plain, {}));
    EXPECT_TRUE(HasAllTags(tagged, {"Human"}) && !HasAllTags(tagged, {"Orc", "Human"}) && HasAllTags(plain, {}));
}

TEST(Character, GroupsAreMatchedByTags) {
    Character plain, tagged;
    tagged.Tags = {"Kitchen", "Human"};
    const Characters both{std::make_shared<Character>(plain), std::make_shared<Character>(tagged)};
    const Tags asked{"Human", "Orc", "Kitchen"}, kept{"Human", "Kitchen"};
    EXPECT_EQ(GetTagsInCharacters(both, asked), kept);
    EXPECT_EQ(GetTagsWhereAnyHasAnyTag(both, asked), kept);
    EXPECT_EQ(GetTagsWhereAllHasAnyTag(both, asked), Tags());
    EXPECT_EQ(GetTagsWhereAnyHasAllTags(both, asked), Tags());
    EXPECT_EQ(GetTagsWhereAnyHasAllTags(both, kept), kept);
    EXPECT_EQ(GetTagsWhereAllHasAllTags({both[1]}, kept), kept);
    EXPECT_TRUE(AllHasAllTags({}, asked) && !AnyHasAnyTag({}, {}));
}

TEST(StatsCalculator, ComputesBaseStatsOnlyForNewHeroes) {
    const GameData<ConfigItem> configs(R"([
        {"Id":"StatsConfig","Value":{"HealthStarContributionFactor":{"2":"1.5"}}},
        {"Id":"ShieldCalculationConfig","Value":{"ShieldAmount":{"1":"10","3":"130"}}},
        {"Id":"UnlockingConfig","Value":{"Thresholds":[{"Rarity":"Rare","InitialStarRating":2}]}}])");
    const ReadOnlyConfigHandler handler(configs);
    const StatsCalculator calculator(handler);
    const PlayerCombatantFactory factory(handler, calculator);

    Character character;
    character.Id = AsGuid("Bram");
    character.BaseStats = {.Health = 900, .Attack = 60, .Spirit = 40, .Shield = 7, .Critical = 5, .Speed = 85};
    character.BaseColor = CharacterColor::Blue;
    EXPECT_THROW(factory.Create(Guid::New(), character), ArgumentNullException);
    character.HeroAttributes.emplace().Rarity = HeroRarity::Epic;
    EXPECT_THROW(factory.Create(Guid::New(), character), InvalidOperationException);
    character.HeroAttributes->Rarity = HeroRarity::Rare;

    auto hero = *factory.Create(Guid::New(), character);
    EXPECT_EQ(hero.Stars, 2);
    EXPECT_EQ(hero.Color, CharacterColor::Blue);
    EXPECT_EQ(hero.GetAbilityLevel(Guid::New()), 1);
    EXPECT_EQ(hero.Stats,
              (Stats{.Health = 1350, .Attack = 60, .Spirit = 40, .Shield = 10, .Critical = 5, .Speed = 85}));

    hero.Stats.Health = 2000;
    hero.AscensionTier = 3;
    EXPECT_EQ(calculator.Calculate(hero, character).Stats.Health, 2000);
    EXPECT_EQ(calculator.Calculate(hero, character).Stats.Shield, 130);
    hero.AscensionTier = 9;
    EXPECT_EQ(calculator.Calculate(hero, character).Stats.Shield, 10);
}
