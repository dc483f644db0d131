#include "common/json/Json.h"
#include "model/abilities/Ability.h"
#include "model/heroes/Combatant.h"
#include "model/heroes/ProgressionConfigs.h"
#include "model/heroes/StatsCalculator.h"
#include "model/map/Dungeon.h"
#include "model/map/Island.h"
#include "model/platform/Payment.h"
#include "model/platform/VantorCloud.h"
#include "model/player/Auth.h"
#include "model/player/ChatMessage.h"
#include "model/player/PlayerProfile.h"
#include "model/resources/Loot.h"
#include "model/rewards/BattlePass.h"
#include "model/rewards/DailyQuests.h"
#include "model/rewards/Gifts.h"
#include "model/store/Merchant.h"
#include "model/store/Purchases.h"
#include <gtest/gtest.h>

using namespace Korvane::Model;

namespace {

/// Parses a record with its members reversed and an unknown one added, and serializes it again. Also checks that an
/// empty object gives the defaults.
template <class T> json::value PassThrough(const json::object& sample) {
    EXPECT_EQ(ToJson(FromJson<T>("{}")), ToJson(T()));
    json::object sent{{"Unknown", json::array{1, json::object()}}};
    for (auto member = sample.end(); member != sample.begin();) sent.insert(*--member);
    return json::parse(ToJson(FromJson<T>(json::serialize(sent))));
}

struct Sample {
    json::value (*passThrough)(const json::object&);
    const char* text;
};

// "#1" stands for a GUID, "@" for a date.
const Sample Samples[] = {
    {PassThrough<PlayerProfile>,
     R"({"Id":"#1","VantorId":"v","Name":"n","Level":7,"AvatarId":"a","UtcOffset":-210,"BattlePassSeason":"@"})"},
    {PassThrough<PublicPlayerProfile>, R"({"Id":"#1","Name":"n","Level":7,"AvatarResourceId":"bram"})"},
    {PassThrough<PlayerLevelingResult>,
     R"({"Profile":{"Id":"#1","VantorId":"","Name":"","Level":8,"AvatarId":"","UtcOffset":0},
         "Rewards":[{"ResourceId":"r","Quantity":3}],"AffectedResources":[{"Id":"#2","CreatedAt":"@","ModifiedAt":"@",
         "PlayerId":"#1","ResourceId":"r","Amount":5000000000,"LastRecharge":"@"}]})"},
    {PassThrough<PlayerTeam>, R"({"Id":"#1","PlayerId":"#2","CombatantIds":["#3","#4"]})"},
    {PassThrough<ChatMessage>, R"({"SenderUserId":"#1","Message":"m","TimeStamp":1700000000000})"},
    {PassThrough<AuthRequest>,
     R"({"AccessToken":"t","AppEnv":{"BuildId":"a","ClientVersion":"b","Definition":"c","DeviceType":"d",
         "DistChannel":"e","DeviceAccountId":"f","InstallationId":"g","Locale":"h","OsVersion":"i","Os":"j",
         "UtcOffsetInSeconds":3600}})"},
    {PassThrough<AuthResponse>, R"({"Bearer":"b","VantorRefreshToken":"r"})"},

    {PassThrough<Resource>,
     R"({"Id":"r","CreatedAt":"@","ModifiedAt":"@","Name":"n","Description":"d","IconAssetPath":"i","Rarity":"Epic",
         "RechargeRate":5,"RechargeAmount":1,"DefaultCap":50,"ResetRate":"Daily",
         "ExchangeRates":[{"ResourceId":"c","Cost":20}]})"},
    {PassThrough<LootResults>, R"({"LootTableId":"l","Rewards":[],"AffectedResources":[]})"},
    {PassThrough<LootTable>,
     R"({"Id":"l","CreatedAt":"@","Name":"n","Description":"d","Items":[{"ResourceId":"r","ClaimableOnlyOnce":true,
         "DropValue":10,"MinAmount":1,"MaxAmount":2,"PityValue":9,"Items":[{"ResourceId":"s","ClaimableOnlyOnce":false,
         "DropValue":0,"MinAmount":0,"MaxAmount":0,"PityValue":0}]}]})"},
    {PassThrough<ClaimedItem>, R"({"PlayerId":"#1","LootTableId":"l","LootTableItemId":"i"})"},

    {PassThrough<Character>,
     R"({"Id":"#1","CreatedAt":"@","AssetId":"a","AvatarResourceId":"b","Name":"n","Description":"d",
         "BaseStats":{"Health":"900","Attack":"60.5","Spirit":"40","Shield":"1","Critical":"5","Speed":"85"},
         "BaseColor":"Yellow","Race":"Orc","LandingAbilityId":"#2","ActiveAbilityIds":["#3","#4"],
         "PassiveAbilityIds":["#5"],"Tags":[],
         "HeroAttributes":{"Rarity":"Legendary","Role":"Support","TokenResourceId":"token_bram"},
         "NpcAttributes":{"Type":"RaidBoss","StatsGrowth":{"Health":"1","Attack":"2","Spirit":"3","Shield":"4",
         "Critical":"5","Speed":"6"}}})"},
    {PassThrough<Ability>,
     R"({"Id":"#1","CreatedAt":"@","Name":"n","Description":"d","InitialCooldown":1,"Cooldown":3,
         "ShouldBreakStealth":true,"Behaviour":"Buff","Type":"Special","SubType":"Defensive","MainAffectedStat":"Speed",
         "MainAffectedColor":"Purple","Nodes":[{"Id":"#2","OutputNodes":["#3"],"InputNodes":["#4"],
         "AssignedValue":{"Value":"AllEnemies"},"Controller":"Targets"}],
         "Variables":[{"Id":"#5","Name":"p","Levels":[{"Level":2,"Data":{"Value":"0.25"}}]}],
         "LevelDescriptions":["x","y"]})"},
    {PassThrough<ProgressionResult>,
     R"({"Combatant":{"Id":"#1","CreatedAt":"@","CharacterId":"#2","Level":3,"Color":"Blue","Stats":{"Health":"1",
         "Attack":"2","Spirit":"3","Shield":"4","Critical":"5","Speed":"6"},"AbilityLevels":{"#4":2,"#3":1},
         "IsMultiplayer":false,"PlayerId":"#5","Power":"200","Stars":2,"AscensionTier":1},"AffectedResources":[]})"},

    {PassThrough<Island>,
     R"({"Id":"i","CreatedAt":"@","Name":"n","Description":"d","AssetsId":"a","Type":"Event","MapNodeIds":["x","y"],
         "UnlockRequirement":{"DungeonPlayed":"","DungeonPlayedHoursDelay":2,"DateTimeMustHavePassed":"@",
         "ActiveHours":24,"EventId":"e"},"DailyLimit":5})"},
    {PassThrough<MapNode>,
     R"({"Id":"x","CreatedAt":"@","Type":"Gate","IslandId":"i","AdjacentMapNodeIds":["y"],"DailyLimit":5})"},
    {PassThrough<MapNodeResolved>, R"({"Id":"#1","CreatedAt":"@","PlayerId":"#2","MapNodeId":"x","Rating":3})"},
    {PassThrough<Dungeon>,
     R"({"Id":"x","CreatedAt":"@","Name":"n","EntryRequirementsIds":["q"],
         "Cost":{"ResourceId":"energy_campaign","ResourceAmount":6},
         "Rewards":{"SoftCurrencyAmount":100,"PlayerExperience":20,"LootTable":{"LootTableId":"l"},
         "MultiplayerRewardTiers":[{"Interval":{"LowerBound":1.0,"UpperBound":3.5},"LootTableId":"t"}]},
         "Waves":[{"Id":"#1","Index":2,"AssetId":"w","Enemies":[{"NpcId":"#2","NpcLevel":9,"Color":"None",
         "IsMultiplayer":true}]}],"MultiplayerScope":"Guild"})"},
    {PassThrough<EntryRequirements>,
     R"({"Id":"q","CreatedAt":"@","Description":"d","MinimumHeroPower":"1500","MinimumHeroLevel":1,"MinimumHeroStars":2,
         "AnyRequiredTagsForAllHeroes":["a"],"AnyRequiredTagsForAnyHero":["b"],"AllRequiredTagsForAllHeroes":["c"],
         "AllRequiredTagsForAnyHero":[],"HeroRoles":["Tank"],"HeroRaces":["Human"],"HeroColors":["Red"],
         "MinimumPlayerLevel":3,"MinimumTeamPower":"0.5"})"},
    {PassThrough<Event>,
     R"({"Id":"e","CreatedAt":"@","Name":"n","ScoringResourceId":"s","ScoringType":"TotalOwned",
         "RewardTiers":[{"Interval":{"LowerBound":1.0,"UpperBound":1.0},"LootTableId":"l"}],"DungeonsAreCapped":true})"},
    {PassThrough<EventInstance>, R"({"Id":"#1","CreatedAt":"@","EventId":"e","Start":"@","End":"@"})"},
    {PassThrough<LeaderboardEntry>, R"({"ContestantId":"#1","Rank":2.0,"Score":140.5})"},

    {PassThrough<Catalog>, R"({"Products":[{"ProductId":"#1","TimesPurchased":1,"PurchaseCap":2}]})"},
    {PassThrough<CatalogConfig>, R"({"ProductIds":{"BattlePass":"#1"}})"},
    {PassThrough<ExchangeResult>, R"({"PurchaseCount":2,"AffectedResources":[]})"},
    {PassThrough<Gacha>,
     R"({"Id":"g","CreatedAt":"@","Name":"n","LootTableId":"l","IconAssetPath":"",
         "Requirement":{"DungeonPlayedHoursDelay":0},"Cost":{"ResourceId":"r","Amount":100}})"},
    {PassThrough<Merchant>,
     R"({"Id":"m","CreatedAt":"@","Name":"n","Description":"d","CurrencyResourceId":"c","AssetsId":"a",
         "RestockInSeconds":21600,"RefreshCost":5,"RefreshResourceId":"f",
         "LootTables":[{"Tier":1,"LootTableId":"l"}]})"},
    {PassThrough<PlayerMerchantResult>,
     R"({"Merchant":{"MerchantId":"m","RestockAfter":"@","Items":[{"Id":"#1",
         "ResourceQuantity":{"ResourceId":"r","Quantity":3},"Consumed":true}],"Level":2},"AffectedResources":[]})"},

    {PassThrough<DailyGiftResult>,
     R"({"PlayerId":"#1","Index":2,"ClaimedAt":{"Utc":"@","Local":"2026-01-01T14:00:00"},
         "Loot":{"LootTableId":"l","Rewards":[],"AffectedResources":[]}})"},
    {PassThrough<NewUserGiftResult>, R"({"Day":1,"Loot":{"LootTableId":"l","Rewards":[],"AffectedResources":[]}})"},
    {PassThrough<NewUserGiftClaim>, R"({"PlayerId":"#1","Day":1})"},
    {PassThrough<BattlePass>,
     R"({"Id":"b","CreatedAt":"@","Name":"n","ValidFor":{"Year":2026,"Month":12},
         "Rewards":[{"ScoreRequired":10,"FreeReward":{"ResourceId":"r","Quantity":3}},
         {"ScoreRequired":20,"PremiumReward":{"ResourceId":"s","Quantity":4}}]})"},
    {PassThrough<BattlePassClaimResults>, R"({"AffectedResources":[]})"},

    {PassThrough<PlayerLevelingConfig>, R"({"Levels":[{"Level":2,"XpRequired":64}]})"},
    {PassThrough<PlayerResourceConfig>,
     R"({"SoftCurrencyResourceId":"a","PlayerExperienceResourceId":"b","XpPotionResourceId":"c"})"},
    {PassThrough<LevelingConfig>, R"({"LevelingRequirements":[{"Level":2,"Potions":3,"SoftCurrency":80}]})"},
    {PassThrough<StarRatingConfig>,
     R"({"StarRatingRequirements":[{"Rarity":"Rare","Requirements":[{"Stars":2,"TokensToUnlock":15}]}]})"},
    {PassThrough<AscensionConfig>,
     R"({"AscensionRequirements":[{"Tier":2,"Color":{"Amount":4,"ResourceIds":{"Red":"r"}},
         "Racial":{"Amount":3,"ResourceIds":{"Elf":"e"}},"Role":{"Amount":3,"ResourceIds":{"Tank":"t"}},
         "Catalyst":{"Amount":1,"ResourceId":"c"}}]})"},
    {PassThrough<UnlockingConfig>, R"({"Thresholds":[{"Rarity":"Epic","InitialStarRating":3,"TokensToUnlock":60}]})"},
    {PassThrough<ResetDailyLimitConfig>,
     R"({"Costs":{"ResourceId":"currency_hard","AllowInfinitePurchases":false,"Amounts":[20,40,80]}})"},
    {PassThrough<PurchaseConfig>,
     R"({"PurchaseTables":[{"ResourceForSale":{"ResourceId":"r","Quantity":3},
         "CostTable":{"ResourceId":"c","AllowInfinitePurchases":true,"Amounts":[1]}}]})"},
    {PassThrough<DailyGiftsConfig>,
     R"({"Gifts":[{"DelayInMinutes":60,"Rewards":{"Resources":[{"ResourceId":"r","Quantity":3}],
         "LootTableId":"l"}}]})"},
    {PassThrough<DailyQuestsConfig>,
     R"({"GachaClaimed":{"Id":"q","Name":"n","Description":"d","Rewards":{"SoftCurrencyAmount":1,"PlayerExperience":2,
         "LootTableId":""},"TimesToComplete":3,"IsDisabled":true}})"},
    {PassThrough<StatsCalculationConfig>,
     R"({"HealthStarContributionFactor":{"1":"1"},"AttackStarContributionFactor":{"2":"1.1"},
         "SpiritStarContributionFactor":{"3":"1.2"}})"},
    {PassThrough<ShieldCalculationConfig>, R"({"ShieldAmount":{"2":"60"}})"},
    {PassThrough<PowerCalculationConfig>,
     R"({"PassiveAbilityCountContributionPoints":{"0":"0"},"AscensionTierContributionPoints":{"1":"0"}})"},
    {PassThrough<PlayerTeamConfig>, R"({"DefaultCharacterIds":["#1","#2"]})"},

    {PassThrough<Session::LoginPlayerResponse>,
     R"({"RefreshToken":"r","AccessToken":"a","SdkDebugLoggingEnabled":true,"Segments":[1,2],"Player":{"Migrated":0,
         "GameServerNetworkId":"","DunmarAccountNetworkId":"","FanId":"","Created":1700000000,"Gender":"",
         "Banned":false,"DummyNetworkId":"","Modified":"","CustomerId":1,"GoogleNetworkId":"","FacebookNetworkId":"",
         "Birthday":"","GameCenterNetworkId":"","Data":{"Private":{"a":[1]},"Public":{}},"Id":"p","NetworksInfo":{}},
         "SessionId":1,"AccessTokenExpiresIn":86400})"},
    {PassThrough<Payment::GetWalletResponse>,
     R"({"NonConsumables":[],"Consumables":[{"StoreProductId":"#1","UsdPrice":{"Currency":"USD","Value":199},
         "ReceiptId":"","StoreProductName":"","Price":{"Currency":"EUR","Value":199},"StoreId":"","ProductName":"",
         "State":"AVAILABLE","Created":1,"Purchased":2,"OriginalStoreId":"","Type":"CONSUMABLE","Store":"SIMULATOR",
         "ProductId":"#2","Items":[{"Amount":500,"Used":0,"Name":"currency_hard"}],"Id":"#3"}],
         "Transactions":[{"Created":1,"Type":"SUBSCRIPTION_UPDATE","AuthorEmail":"","PurchaseId":"#3","Data":"",
         "Id":"#4"}],"Subscriptions":[]})"},
    {PassThrough<Catalog2::GetCatalogResponse>,
     R"({"VirtualProducts":[{"VantorCatalogProductId":"v","SimulatorStoreProduct":{"Name":"n","Created":"",
         "LastModified":"","StoreProduct":{"Status":"","Json":"","SubscriptionGroupName":"","Type":"","Id":"s",
         "DefaultPrice":{"Currency":"EUR","Value":199}},"SubscriptionGroupName":"","StoreType":"","Type":"","Id":"s"},
         "Name":"n","Created":"","Enabled":true,"Properties":[{"Type":"","Id":"","Value":"v","Name":"p"}],
         "RuleIds":[],"Charity":false,"Type":"","Id":"#1","Description":"d"}]})"},
    {PassThrough<Zephrin::GetAssetResponse>,
     R"({"Id":1,"Hash":"h","Modified":2,"Name":"n","Note":"","Size":3,"Url":"u"})"},
};

std::string Expanded(std::string text) {
    for (auto at = text.find("\"#"); at != text.npos; at = text.find("\"#", at))
        text.replace(at + 1, 2, AsGuid(std::int64_t(text[at + 2] - '0')).ToString());
    for (auto at = text.find("\"@"); at != text.npos; at = text.find("\"@", at))
        text.replace(at + 1, 1, "2026-12-31T23:59:59.5Z");
    return text;
}

} // namespace

TEST(Records, RoundTripThroughJson) {
    for (const auto& [passThrough, text] : Samples) {
        const auto sample = json::parse(Expanded(text));
        EXPECT_EQ(passThrough(sample.as_object()), sample) << text;
    }
}

TEST(Records, RequestsLeaveOutMembersWithoutAValue) {
    EXPECT_EQ(ToJson(Payment::ConsumeProductRequest{AsGuid(1)}),
              R"({"PurchaseId":"00000001-0000-0000-0000-000000000000"})");
}
