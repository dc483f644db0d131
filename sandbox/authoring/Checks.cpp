#include "sandbox/authoring/Checks.h"
#include "combat_engine/abilities/AbilityGraph.h"
#include "combat_engine/hybrid/HybridCombatConfig.h"
#include "common/lists/Lists.h"
#include "sandbox/authoring/Readers.h"
#include "sandbox/rules/player/Heroes.h"
#include <set>

namespace Korvane::Sandbox::Authoring {

static constexpr int MaxStars = 7;

// ---- heroes and enemies -------------------------------------------------------------------------------------------

static void CheckHero(const GameData& data, const ItemValidator& validator, const Character& hero) {
    using enum AbilityType;
    std::vector<AbilityType> types;
    for (const auto& ability : data.Abilities.GetRange(hero.ActiveAbilityIds)) types.push_back(ability->Type);
    validator.Require(types == std::vector{Active, Active, Active, Special},
                      "a hero needs three Active cards and a Special");
    const auto landing = data.Abilities.Get(hero.LandingAbilityId);
    validator.Require(landing && landing->Type == Landing, "a hero needs a Landing ability");
    validator.Require(HasColor(hero.BaseColor), "a hero needs a BaseColor");

    // Clients find the hero of a token by its name.
    const auto tokens = data.Resources.Get(hero.HeroAttributes->TokenResourceId);
    validator.Require(tokens && tokens->Name == hero.Name + " Token",
                      "the hero's tokens need the name \"" + hero.Name + " Token\"");
    for (const auto& other : data.Characters.GetAll())
        validator.Require(!other->HeroAttributes || other->Id == hero.Id || !other->Name.contains(hero.Name),
                          "the name is part of \"" + other->Name + "\"");
}

static bool IsAttack(const std::shared_ptr<const Ability>& ability) {
    return ability->SubType == AbilitySubType::Attack;
}

/// A Classic battle has no cards, and can avoid such an ability only where the player has another to choose.
static void CheckCardNodes(const GameData& data, const ItemValidator& validator, const Character& character) {
    auto ids = character.ActiveAbilityIds;
    if (character.HeroAttributes && !ids.empty()) ids.resize(1);
    ids.push_back(character.LandingAbilityId);
    for (const auto& id : ids)
        if (const auto ability = data.Abilities.Get(id))
            validator.Require(!Combat::PrepareAbility(ability)->NeedsCards,
                              "\"" + ability->Name + "\" must work without cards");
}

void CheckCharacters(const GameData& data, GameDataBuilder& builder) {
    for (const auto& character : data.Characters.GetAll()) {
        const ItemValidator validator{builder, "characters", character->Id.ToString()};
        validator.Require(!character->HeroAttributes || !character->NpcAttributes, "nobody is a hero and an enemy");
        const auto& stats = character->BaseStats;
        validator.Require(stats.Health > 0 && stats.Attack > 0 && stats.Speed > 0,
                          "everybody needs Health, Attack and Speed");
        CheckCardNodes(data, validator, *character);
        if (character->HeroAttributes)
            CheckHero(data, validator, *character);
        else
            validator.Require(std::ranges::any_of(data.Abilities.GetRange(character->ActiveAbilityIds), IsAttack),
                              "an enemy needs an attack");
    }
}

// ---- map ----------------------------------------------------------------------------------------------------------

/// The map nodes reachable from the islands' first nodes.
static std::vector<std::string> GetReachable(const GameData& data) {
    std::vector<std::string> reached;
    for (const auto& island : data.Islands.GetAll())
        if (!island->MapNodeIds.empty()) reached.push_back(island->MapNodeIds.front());
    for (std::size_t i = 0; i < reached.size(); ++i)
        if (const auto node = data.MapNodes.Get(reached[i]))
            for (const auto& next : node->AdjacentMapNodeIds)
                if (!std::ranges::count(reached, next)) reached.push_back(next);
    return reached;
}

static void CheckNode(const GameData& data, const ItemValidator& validator, const MapNode& node) {
    validator.Require(node.Type != MapNodeType::Dungeon || data.Dungeons.Get(node.Id),
                      "there is no dungeon \"" + node.Id + "\"");
    for (const auto& id : node.AdjacentMapNodeIds)
        if (const auto other = data.MapNodes.Get(id))
            validator.Require(std::ranges::count(other->AdjacentMapNodeIds, node.Id), "no road leads back from " + id);
}

static void CheckDungeon(const GameData& data, const ItemValidator& validator, const Dungeon& dungeon,
                         const PurchaseConfig& exchanges) {
    const auto isSold = [&](const PurchasableResource& exchange) {
        return exchange.ResourceForSale.ResourceId == dungeon.Cost.ResourceId;
    };
    validator.Require(dungeon.Cost.ResourceAmount > 0 && std::ranges::any_of(exchanges.PurchaseTables, isSold),
                      "a dungeon must cost something that an exchange sells");

    const auto loot = data.LootTables.Get(dungeon.Rewards.LootTable->LootTableId);
    validator.Require(!std::ranges::all_of(loot->Items, &LootTableItem::ClaimableOnlyOnce), "every victory needs loot");
    const auto hasValidSize = [](const Wave& wave) { return wave.Enemies.size() >= 1 && wave.Enemies.size() <= 4; };
    const auto hasLevel = [](const Wave& wave) { return wave.Enemies.empty() || wave.Enemies[0].NpcLevel > 0; };
    validator.Require(std::ranges::all_of(*dungeon.Waves, hasLevel), "a dungeon needs a Level");
    validator.Require(!dungeon.Waves->empty() && std::ranges::all_of(*dungeon.Waves, hasValidSize),
                      "a dungeon needs waves of one to four enemies");
    validator.Require(std::ranges::none_of(*dungeon.Waves, &std::string::empty, &Wave::AssetId),
                      "a dungeon needs an environment");
}

void CheckMap(const GameData& data, GameDataBuilder& builder) {
    const auto reachable = GetReachable(data);
    for (const auto& node : data.MapNodes.GetAll()) {
        const ItemValidator validator{builder, "node", node->Id};
        validator.Require(std::ranges::count(reachable, node->Id), "no road leads here");
        CheckNode(data, validator, *node);
    }
    const auto exchanges = data.Configs.Get<PurchaseConfig>();
    for (const auto& dungeon : data.Dungeons.GetAll())
        CheckDungeon(data, {builder, "dungeons", dungeon->Id}, *dungeon, *exchanges);
    for (const auto& island : data.Islands.GetAll())
        ItemValidator{builder, "islands", island->Id}.Require(!island->AssetsId.empty(), "an island needs an AssetsId");
    for (const auto& event : data.Events.GetAll()) {
        const auto belongsToEvent = [&](const auto& island) {
            return island->UnlockRequirement && island->UnlockRequirement->EventId == event->Id;
        };
        ItemValidator{builder, "events", event->Id}.Require(std::ranges::any_of(data.Islands.GetAll(), belongsToEvent),
                                                            "an event needs an island");
        const ItemValidator tiers{builder, "events", event->Id, "/RewardTiers"};
        double last = 0;
        for (std::size_t i = 0; i < event->RewardTiers.size(); ++i) {
            const auto [first, end] = event->RewardTiers[i].Interval;
            tiers[i].Require(first > last && end >= first, "the ranks of the reward tiers must go up");
            last = end;
        }
    }
}

// ---- resources, loot, store ---------------------------------------------------------------------------------------

static void CheckResource(const GameData& data, const ItemValidator& validator, const Resource& resource) {
    validator.Require(!resource.Name.empty() && !resource.IconAssetPath.empty(), "a resource needs a name and an icon");
    for (const auto& character : data.Characters.GetAll()) // else clients take it for the hero's token
        validator.Require(resource.Name.empty() || !character->HeroAttributes ||
                              !character->Name.contains(resource.Name),
                          "the name is part of \"" + character->Name + "\"");
}

/// The first win may add to what every win pays.
static void CheckLootTable(GameDataBuilder& builder, const LootTable& table) {
    std::set<std::pair<std::string, bool>> resources;
    for (const auto& item : table.Items) {
        const auto require = [&](bool holds, const char* what) {
            if (holds) return;
            const auto [where, id] = FindReference(builder, "loottables", table.Id, item.ResourceId);
            builder.AddError(where, id + what);
        };
        require(resources.emplace(item.ResourceId, item.ClaimableOnlyOnce).second, " is in the table twice");
        require(item.DropValue > 0 && item.MinAmount > 0 && item.MaxAmount >= item.MinAmount,
                " needs an amount, and a weight if it doesn't always come");
    }
}

static bool HasPrice(const Resource& goods, const std::string& currencyId) {
    return goods.ExchangeRates && std::ranges::count(*goods.ExchangeRates, currencyId, &ExchangeRate::ResourceId);
}

static void CheckMerchant(const GameData& data, const ItemValidator& validator, const Merchant& merchant) {
    for (const int tier : {1, 2, 3})
        validator.Require(std::ranges::count(merchant.LootTables, tier, &MerchantLootTable::Tier),
                          "a merchant needs a loot table for tier " + std::to_string(tier));
    const auto& currency = merchant.CurrencyResourceId;
    if (!data.Resources.Get(currency)) return; // reported already
    std::set<std::string> unpriced;            // clients would sell them for 1,000
    for (const auto& tier : merchant.LootTables)
        if (const auto table = data.LootTables.Get(tier.LootTableId))
            for (const auto& item : table->Items)
                if (const auto goods = data.Resources.Get(item.ResourceId); goods && !HasPrice(*goods, currency))
                    unpriced.insert(goods->Id);
    validator.Require(unpriced.empty(), "no price in " + currency + " for " + JoinToString(unpriced, ", "));
}

void CheckRewards(const GameData& data, GameDataBuilder& builder) {
    for (const auto& resource : data.Resources.GetAll())
        CheckResource(data, {builder, "resources", resource->Id}, *resource);
    for (const auto& table : data.LootTables.GetAll()) CheckLootTable(builder, *table);
    for (const auto& merchant : data.Merchants.GetAll())
        CheckMerchant(data, {builder, "merchants", merchant->Id}, *merchant);
    const ItemValidator pass{builder, "battlepass", "battlepass", "/Rewards"};
    const auto& rewards = data.ServerOnly.BattlePass.Rewards;
    for (std::size_t i = 1; i < rewards.size(); ++i)
        pass[i].Require(rewards[i].ScoreRequired >= rewards[i - 1].ScoreRequired,
                        "a reward can't need less than the one before");
    for (const auto& product : data.ServerOnly.Products) {
        const ItemValidator validator{builder, "products", product.Id.ToString()};
        validator.Require(!product.Name.empty() && !product.Icon.empty(), "a product needs a name and an icon");
        if (product.Category == "GemPack")
            validator.Require(
                std::ranges::count(product.Items, ResourceIds::HardCurrency, &ResourceQuantity::ResourceId),
                "a GemPack needs currency_hard");
        else if (product.Category == "Offer")
            validator.Require(product.PurchaseCap > 0, "an Offer needs a cap");
        else
            validator.Require(product.Category == "BattlePass", "the category must be GemPack, Offer or BattlePass");
    }
}

// ---- configuration ------------------------------------------------------------------------------------------------

static void CheckStars(const GameData& data, GameDataBuilder& builder) {
    const ItemValidator unlocking{builder, "configs", UnlockingConfig::ConfigKey},
        stars{builder, "configs", StarRatingConfig::ConfigKey};
    const auto thresholds = data.Configs.Get<UnlockingConfig>()->Thresholds;
    const auto requirements = data.Configs.Get<StarRatingConfig>()->StarRatingRequirements;
    for (const auto rarity : ValuesOf<HeroRarity>()) {
        const auto heroes = " of " + ToText(rarity) + " heroes is missing";
        unlocking.Require(std::ranges::count(thresholds, rarity, &UnlockingThreshold::Rarity), "the price" + heroes);
        const auto rows = std::ranges::find(requirements, rarity, &StarRatingRequirements::Rarity);
        for (int star = 2; star <= MaxStars; ++star)
            stars.Require(rows != requirements.end() &&
                              std::ranges::count(rows->Requirements, star, &StarRatingRequirement::Stars),
                          "star " + std::to_string(star) + heroes);
    }
}

/// Rows are found by their number, so none may be missing.
template <class Row>
static void CheckNumbering(const std::vector<Row>& rows, auto number, int first, const ItemValidator& validator) {
    for (std::size_t i = 0; i < rows.size(); ++i)
        validator[i].Require(std::invoke(number, rows[i]) == first + int(i),
                             "number " + std::to_string(first + int(i)) + " belongs here");
}

static void CheckAscension(const GameData& data, GameDataBuilder& builder) {
    const ItemValidator validator{builder, "configs", AscensionConfig::ConfigKey, "/AscensionRequirements"};
    const auto tiers = data.Configs.Get<AscensionConfig>()->AscensionRequirements;
    CheckNumbering(tiers, &AscensionRequirements::Tier, 2, validator);
    for (std::size_t i = 0; i < tiers.size(); ++i)
        validator[i].Require(tiers[i].Color.ResourceIds.size() == 5 && tiers[i].Racial.ResourceIds.size() == 3 &&
                                 tiers[i].Role.ResourceIds.size() == 3,
                             "a tier needs material for 5 colours, 3 races and 3 roles");
}

/// For loot that is shown before it is rolled.
static void CheckAmounts(const LootTable& loot, GameDataBuilder& builder) {
    for (const auto& item : loot.Items)
        ItemValidator{builder, "loottables", loot.Id}.Require(
            item.DropValue == item.MinAmount && item.DropValue == item.MaxAmount,
            "a gift's only item and the items of a quest are shown with the amount, so there must be one");
}

static void CheckGifts(const GameData& data, GameDataBuilder& builder) {
    for (const auto& gift : data.Configs.Get<DailyGiftsConfig>()->Gifts)
        if (const auto loot = data.LootTables.Get(gift.Rewards.LootTableId); loot && loot->Items.size() == 1)
            CheckAmounts(*loot, builder);
}

static void CheckQuests(const GameData& data, GameDataBuilder& builder) {
    const ItemValidator validator{builder, "configs", DailyQuestsConfig::ConfigKey};
    const auto& all = data.Quests.All();
    const auto& others = data.Quests.Config().OtherQuestsCompleted;
    if (!std::ranges::count(all, others))
        return validator.Require(false, "OtherQuestsCompleted is missing or disabled");
    for (const auto& quest : all)
        if (const auto loot = data.LootTables.Get(quest->Rewards.LootTableId)) CheckAmounts(*loot, builder);
    const auto count = std::int64_t(all.size()) - 1;
    validator.Require(others->TimesToComplete == count,
                      "OtherQuestsCompleted must ask for all " + std::to_string(count) + " others");
}

static void CheckLevels(const GameData& data, GameDataBuilder& builder) {
    CheckNumbering(data.Configs.Get<LevelingConfig>()->LevelingRequirements, &LevelRequirements::Level, 2,
                   {builder, "configs", LevelingConfig::ConfigKey, "/LevelingRequirements"});
    const ItemValidator validator{builder, "configs", PlayerLevelingConfig::ConfigKey, "/Levels"};
    const auto levels = data.Configs.Get<PlayerLevelingConfig>()->Levels;
    CheckNumbering(levels, &PlayerLevel::Level, 1, validator);
    for (std::size_t i = 1; i < levels.size(); ++i) {
        validator[i].Require(!levels[i].Rewards.empty(), "a level needs a reward");
        validator[i].Require(levels[i].XpRequired > levels[i - 1].XpRequired,
                             "a level needs more experience than the one before");
    }
}

static void CheckHand(const GameData& data, GameDataBuilder& builder) {
    using Combat::Hybrid::HybridCombatConfig;
    constexpr int MaxCards = 10; // fit on the screen
    const auto draws = data.Configs.Get<HybridCombatConfig>()->CardDrawSettings;
    const auto cardsOf = [&](std::int64_t heroes) { return draws->BaseHandSize + heroes * draws->ExtraCardsPerHero; };
    ItemValidator{builder, "configs", HybridCombatConfig::ConfigKey}.Require(
        draws && cardsOf(1) > 0 && cardsOf(TeamSize) > 0 && cardsOf(TeamSize) <= MaxCards,
        "CardDrawSettings must give a team 1 to " + std::to_string(MaxCards) + " cards");
}

static void CheckStarters(const GameData& data, GameDataBuilder& builder) {
    const auto starters = data.Configs.Get<PlayerTeamConfig>()->DefaultCharacterIds;
    const auto isHero = [&](const Guid& id) {
        const auto character = data.Characters.Get(id);
        return character && character->HeroAttributes && std::ranges::count(starters, id) == 1;
    };
    ItemValidator{builder, "configs", PlayerTeamConfig::ConfigKey}.Require(
        !starters.empty() && starters.size() <= TeamSize && std::ranges::all_of(starters, isHero),
        "a player starts with 1 to " + std::to_string(TeamSize) + " different heroes");
}

static bool IsEmpty(const json::value& value) {
    return (value.is_array() && value.get_array().empty()) || (value.is_object() && value.get_object().empty());
}

void CheckConfigs(const GameData& data, GameDataBuilder& builder) {
    for (const auto& item : data.ConfigItems.GetAll())
        for (const auto& member : item->Value.get_object())
            ItemValidator{builder, "configs", item->Id}.Require(!IsEmpty(member.value()),
                                                                std::string(member.key()) + " is empty");
    for (const auto key : GetConfigKeys())
        if (!data.ConfigItems.Get(std::string(key)))
            return builder.AddError("configs/" + std::string(key) + ".json is missing");
    for (const auto check :
         {CheckStars, CheckAscension, CheckGifts, CheckQuests, CheckLevels, CheckHand, CheckStarters})
        check(data, builder);
}

} // namespace Korvane::Sandbox::Authoring
