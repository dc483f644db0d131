#include "sandbox/authoring/Checks.h"
#include "sandbox/authoring/Readers.h"
#include <set>

namespace Korvane::Sandbox::Authoring {

static constexpr int MostStars = 7;

// ---- heroes and enemies -------------------------------------------------------------------------------------------

static void CheckHero(const GameData& data, const Subject& about, const Character& hero) {
    using enum AbilityType;
    std::vector<AbilityType> types;
    for (const auto& ability : data.Abilities.GetRange(hero.ActiveAbilityIds)) types.push_back(ability->Type);
    about.Must(types == std::vector{Active, Active, Active, Special}, "a hero needs three Active cards and a Special");
    const auto landing = data.Abilities.Get(hero.LandingAbilityId);
    about.Must(landing && landing->Type == Landing, "a hero needs a Landing ability");

    // Clients find the hero of a token by its name.
    const auto tokens = data.Resources.Get(hero.HeroAttributes->TokenResourceId);
    about.Must(tokens && tokens->Name == hero.Name + " Token",
               "the hero's tokens need the name \"" + hero.Name + " Token\"");
    for (const auto& other : data.Characters.GetAll())
        about.Must(!other->HeroAttributes || other->Id == hero.Id || !other->Name.contains(hero.Name),
                   "the name is part of \"" + other->Name + "\"");
}

static bool IsAttack(const std::shared_ptr<const Ability>& ability) {
    return ability->SubType == AbilitySubType::Attack;
}

void CheckFighters(const GameData& data, Draft& draft) {
    for (const auto& character : data.Characters.GetAll()) {
        const Subject about{draft, "characters", character->Id.ToString()};
        about.Must(!character->HeroAttributes || !character->NpcAttributes, "nobody is a hero and an enemy");
        if (character->HeroAttributes)
            CheckHero(data, about, *character);
        else
            about.Must(std::ranges::any_of(data.Abilities.GetRange(character->ActiveAbilityIds), IsAttack),
                       "an enemy needs an attack");
    }
}

// ---- map ----------------------------------------------------------------------------------------------------------

/// The places that players can come to from where they enter the islands.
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

static void CheckNode(const GameData& data, const Subject& about, const MapNode& node) {
    about.Must(node.Type != MapNodeType::Dungeon || data.Dungeons.Get(node.Id),
               "there is no dungeon \"" + node.Id + "\"");
    for (const auto& id : node.AdjacentMapNodeIds)
        if (const auto other = data.MapNodes.Get(id))
            about.Must(std::ranges::count(other->AdjacentMapNodeIds, node.Id), "no road leads back from " + id);
}

static void CheckDungeon(const GameData& data, const Subject& about, const Dungeon& dungeon,
                         const PurchaseConfig& exchanges) {
    const auto isSold = [&](const PurchasableResource& exchange) {
        return exchange.ResourceForSale.ResourceId == dungeon.Cost.ResourceId;
    };
    about.Must(dungeon.Cost.ResourceAmount > 0 && std::ranges::any_of(exchanges.PurchaseTables, isSold),
               "a dungeon must cost something that an exchange sells");

    const auto loot = data.LootTables.Get(dungeon.Rewards.LootTable->LootTableId);
    about.Must(!std::ranges::all_of(loot->Items, &LootTableItem::ClaimableOnlyOnce), "every victory needs loot");
    const auto isFull = [](const Wave& wave) { return wave.Enemies.size() >= 1 && wave.Enemies.size() <= 4; };
    about.Must(std::ranges::all_of(*dungeon.Waves, isFull), "a wave needs one to four enemies");
    about.Must(std::ranges::none_of(*dungeon.Waves, &std::string::empty, &Wave::AssetId),
               "a dungeon needs an environment");
}

void CheckMap(const GameData& data, Draft& draft) {
    const auto reachable = GetReachable(data);
    for (const auto& node : data.MapNodes.GetAll()) {
        const Subject about{draft, "node", node->Id};
        about.Must(std::ranges::count(reachable, node->Id), "no road leads here");
        CheckNode(data, about, *node);
    }
    const auto exchanges = data.Configs.Get<PurchaseConfig>();
    for (const auto& dungeon : data.Dungeons.GetAll())
        CheckDungeon(data, {draft, "dungeons", dungeon->Id}, *dungeon, *exchanges);
    for (const auto& event : data.Events.GetAll()) {
        const auto isThere = [&](const auto& island) {
            return island->UnlockRequirement && island->UnlockRequirement->EventId == event->Id;
        };
        Subject{draft, "events", event->Id}.Must(std::ranges::any_of(data.Islands.GetAll(), isThere),
                                                 "an event needs an island");
    }
}

// ---- resources, loot, store ---------------------------------------------------------------------------------------

static void CheckResource(const GameData& data, const Subject& about, const Resource& resource) {
    about.Must(!resource.Name.empty() && !resource.IconAssetPath.empty(), "a resource needs a name and an icon");
    for (const auto& character : data.Characters.GetAll()) // else clients take it for the hero's token
        about.Must(resource.Name.empty() || !character->HeroAttributes || !character->Name.contains(resource.Name),
                   "the name is part of \"" + character->Name + "\"");
}

static void CheckLootTable(const Subject& about, const LootTable& table) {
    std::set<std::string> resources;
    for (const auto& item : table.Items) {
        about.Must(resources.insert(item.ResourceId).second, item.ResourceId + " is in the table twice");
        about.Must(item.DropValue > 0 && item.MinAmount > 0 && item.MaxAmount >= item.MinAmount,
                   item.ResourceId + " needs an amount, and a weight if it doesn't always come");
    }
}

void CheckRewards(const GameData& data, Draft& draft) {
    for (const auto& resource : data.Resources.GetAll())
        CheckResource(data, {draft, "resources", resource->Id}, *resource);
    for (const auto& table : data.LootTables.GetAll()) CheckLootTable({draft, "loottables", table->Id}, *table);
    for (const auto& product : data.Own.Products) {
        const Subject about{draft, "products", product.Id.ToString()};
        about.Must(!product.Name.empty() && !product.Icon.empty(), "a product needs a name and an icon");
        if (product.Category == "GemPack")
            about.Must(std::ranges::count(product.Items, ResourceIds::HardCurrency, &ResourceQuantity::ResourceId),
                       "a GemPack needs currency_hard");
        else if (product.Category == "Offer")
            about.Must(product.PurchaseCap > 0, "an Offer needs a cap");
        else
            about.Must(product.Category == "BattlePass", "the category must be GemPack, Offer or BattlePass");
    }
}

// ---- configuration ------------------------------------------------------------------------------------------------

static void CheckStars(const GameData& data, Draft& draft) {
    const Subject unlocking{draft, "configs", UnlockingConfig::ConfigKey},
        stars{draft, "configs", StarRatingConfig::ConfigKey};
    const auto thresholds = data.Configs.Get<UnlockingConfig>()->Thresholds;
    const auto requirements = data.Configs.Get<StarRatingConfig>()->StarRatingRequirements;
    for (const auto rarity : ValuesOf<HeroRarity>()) {
        const auto heroes = " of " + ToText(rarity) + " heroes is missing";
        unlocking.Must(std::ranges::count(thresholds, rarity, &UnlockingThreshold::Rarity), "the price" + heroes);
        const auto rows = std::ranges::find(requirements, rarity, &StarRatingRequirements::Rarity);
        for (int star = 2; star <= MostStars; ++star)
            stars.Must(rows != requirements.end() &&
                           std::ranges::count(rows->Requirements, star, &StarRatingRequirement::Stars),
                       "star " + std::to_string(star) + heroes);
    }
}

static void CheckAscension(const GameData& data, Draft& draft) {
    const Subject about{draft, "configs", AscensionConfig::ConfigKey};
    int tier = 2;
    for (const auto& row : data.Configs.Get<AscensionConfig>()->AscensionRequirements) {
        about.Must(row.Tier == tier++, "there must be one row for each tier from 2 on");
        about.Must(row.Color.ResourceIds.size() == 5 && row.Racial.ResourceIds.size() == 3 &&
                       row.Role.ResourceIds.size() == 3,
                   "tier " + std::to_string(row.Tier) + " needs material for 5 colours, 3 races and 3 roles");
    }
}

static void CheckGifts(const GameData& data, Draft& draft) {
    for (const auto& gift : data.Configs.Get<DailyGiftsConfig>()->Gifts) {
        const auto loot = data.LootTables.Get(gift.Rewards.LootTableId);
        if (!loot || loot->Items.size() != 1) continue;
        const auto& item = loot->Items.front();
        Subject{draft, "loottables", loot->Id}.Must(item.DropValue == item.MinAmount &&
                                                        item.DropValue == item.MaxAmount,
                                                    "a gift shows its only item with the amount, so there must be one");
    }
}

static void CheckQuests(const GameData& data, Draft& draft) {
    const Subject about{draft, "configs", DailyQuestsConfig::ConfigKey};
    const auto& all = data.Quests.All();
    const auto& others = data.Quests.Config().OtherQuestsCompleted;
    if (!std::ranges::count(all, others)) return about.Must(false, "OtherQuestsCompleted is missing or disabled");
    const auto count = std::int64_t(all.size()) - 1;
    about.Must(others->TimesToComplete == count,
               "OtherQuestsCompleted must ask for all " + std::to_string(count) + " others");
}

static void CheckLevels(const GameData& data, Draft& draft) {
    for (const auto& level : data.Configs.Get<PlayerLevelingConfig>()->Levels)
        Subject{draft, "configs", PlayerLevelingConfig::ConfigKey}.Must(
            level.Level == 1 || !level.Rewards.empty(), "level " + std::to_string(level.Level) + " needs a reward");
}

static bool IsEmpty(const json::value& value) {
    return (value.is_array() && value.get_array().empty()) || (value.is_object() && value.get_object().empty());
}

void CheckConfigs(const GameData& data, Draft& draft) {
    for (const auto& item : data.ConfigItems.GetAll())
        for (const auto& member : item->Value.get_object())
            Subject{draft, "configs", item->Id}.Must(!IsEmpty(member.value()), std::string(member.key()) + " is empty");
    for (const auto key : GetConfigKeys())
        if (!data.ConfigItems.Get(std::string(key)))
            return draft.AddFault("configs/" + std::string(key) + ".json is missing");
    for (const auto check : {CheckStars, CheckAscension, CheckGifts, CheckQuests, CheckLevels}) check(data, draft);
}

} // namespace Korvane::Sandbox::Authoring
