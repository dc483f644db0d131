#pragma once
#include "common/data/BlueprintRepository.h"
#include "common/data/ConfigHandler.h"
#include "model/abilities/Ability.h"
#include "model/events/Event.h"
#include "model/heroes/ProgressionConfigs.h"
#include "model/heroes/StatsCalculator.h"
#include "model/map/Dungeon.h"
#include "model/map/Island.h"
#include "model/player/PlayerProfile.h"
#include "model/resources/Loot.h"
#include "model/rewards/BattlePass.h"
#include "model/rewards/DailyQuests.h"
#include "model/rewards/Gifts.h"
#include "model/store/Merchant.h"
#include "model/store/Purchases.h"
#include <filesystem>

/// A small backend to play against on one machine.
namespace Korvane::Sandbox {
using namespace Model;

// ---- records with members that only the gateway reads -------------------------------------------------------------

enum class DropBehaviour { Always, Weighted };
DESCRIBE_ENUM(DropBehaviour, Always, Weighted)

struct LootTableItem : Model::LootTableItem {
    std::string Id; // unique in its table
    Sandbox::DropBehaviour DropBehaviour{};
    int PityValue = 0; // comes at the latest in so many rolls; by chance alone when 0
};
BOOST_DESCRIBE_STRUCT(LootTableItem, (Model::LootTableItem), (Id, DropBehaviour, PityValue))

struct LootTable : RepositoryItemBase<std::string> {
    std::string Name, Description;
    std::vector<LootTableItem> Items; // all "Always" ones are granted at every roll, and one "Weighted" one
};
BOOST_DESCRIBE_STRUCT(LootTable, (RepositoryItemBase<std::string>), (Name, Description, Items))

struct PlayerLevel : Model::PlayerLevel {
    std::vector<ResourceQuantity> Rewards; // for reaching it
};
BOOST_DESCRIBE_STRUCT(PlayerLevel, (Model::PlayerLevel), (Rewards))

struct PlayerLevelingConfig {
    static constexpr const char* ConfigKey = Model::PlayerLevelingConfig::ConfigKey;
    std::vector<PlayerLevel> Levels;
};
BOOST_DESCRIBE_STRUCT(PlayerLevelingConfig, (), (Levels))

// ---- what is not served as it is authored -------------------------------------------------------------------------

/// What the platform's store sells.
struct StoreProduct : IdItemBase<Guid> {
    std::string Name, Category, Icon;
    int UsdCents = 0;
    int PurchaseCap = 0; // none when 0
    std::vector<ResourceQuantity> Items;
};
BOOST_DESCRIBE_STRUCT(StoreProduct, (IdItemBase<Guid>), (Name, Category, Icon, UsdCents, PurchaseCap, Items))

struct GatewayData {
    std::vector<ResourceQuantity> StartResources; // of a new player; resources that are missing here start at 0
    std::vector<EventInstance> FirstRuns;         // one for each event; it runs again every week at the same times
    /// The pass of every month. In its rewards the resource `TokensOfTheMonth` stands for those of the month's hero,
    /// who is number (month - 1) of the heroes.
    Model::BattlePass BattlePass;
    std::vector<StoreProduct> Products;
    std::vector<std::string> RivalNames; // from the strongest on

    static constexpr const char* TokensOfTheMonth = "token_of_the_month";
};
BOOST_DESCRIBE_STRUCT(GatewayData, (), (StartResources, FirstRuns, BattlePass, Products, RivalNames))

// ---- all of it ----------------------------------------------------------------------------------------------------

/// The resources in JSON, with everything written out, by the names under which clients read them: "abilities",
/// "characters", "islands", "node", "dungeons", "requirements", "loottables", "resources", "gachas", "merchants",
/// "events" and "configs".
using ServedData = OrderedMap<std::string, json::array>;

/// Game data of one kind, in authored order.
template <class T, class TId = std::string> class Blueprints : public LoadedBlueprints<T, TId> {
public:
    explicit Blueprints(const json::array& items)
        : LoadedBlueprints<T, TId>([&items](auto& content) { content.Put(json::value(items)); }) {
        this->GetAll(); // what can't be read fails here
    }
};

/// Everything that the gateway knows before a player comes. It never changes, so any thread may read it.
struct GameData {
    /// Throws a FormatException when a record can't be read, a KeyNotFoundException when a resource is missing.
    GameData(ServedData served, GatewayData own);
    GameData(const GameData&) = delete;

    const ServedData Served;
    const GatewayData Own;
    const std::string Hash; // changes with any change of the data

    const Blueprints<Ability, Guid> Abilities;
    const Blueprints<Character, Guid> Characters;
    const Blueprints<Island> Islands;
    const Blueprints<MapNode> MapNodes;
    const Blueprints<Dungeon> Dungeons;
    const Blueprints<EntryRequirements> Requirements;
    const Blueprints<LootTable> LootTables;
    const Blueprints<Resource> Resources;
    const Blueprints<Gacha> Gachas;
    const Blueprints<Merchant> Merchants;
    const Blueprints<Event> Events;
    const Blueprints<ConfigItem> ConfigItems;

    const ReadOnlyConfigHandler Configs{ConfigItems};
    const DailyQuests Quests{Configs};
};

/// Reads the authored files, writes out their short forms and checks everything. Items of the extra folders replace
/// those with the same ids or join them. Throws one FormatException that tells every fault with file and place.
std::shared_ptr<const GameData> LoadGameData(const std::filesystem::path& folder,
                                             const std::vector<std::filesystem::path>& extraFolders = {});

} // namespace Korvane::Sandbox
