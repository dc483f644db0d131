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

namespace Korvane::Combat {
class CombatStateFactory;
namespace Hybrid {
class CombatControllerFactory;
}
} // namespace Korvane::Combat

/// A small backend to play against on one machine.
namespace Korvane::Sandbox {
using namespace Model;

// ---- records with members that only the gateway reads -------------------------------------------------------------

enum class DropBehaviour { Always, Weighted };
DESCRIBE_ENUM(DropBehaviour, Always, Weighted)

struct LootTableItem : Model::LootTableItem {
    std::string Id; // unique in its table
    Sandbox::DropBehaviour DropBehaviour{};
};
BOOST_DESCRIBE_STRUCT(LootTableItem, (Model::LootTableItem), (Id, DropBehaviour))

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

// ---- server-only data ---------------------------------------------------------------------------------------------

/// A product of the platform's store.
struct StoreProduct : IdItemBase<Guid> {
    std::string Name, Category, Icon;
    int UsdCents = 0;
    int PurchaseCap = 0; // 0 means unlimited
    int DaysOnSale = 0;  // from the creation of the player; 0 means no end
    std::vector<ResourceQuantity> Items;
};
BOOST_DESCRIBE_STRUCT(StoreProduct, (IdItemBase<Guid>),
                      (Name, Category, Icon, UsdCents, PurchaseCap, DaysOnSale, Items))

struct ServerOnlyData {
    std::vector<ResourceQuantity> StartResources; // of a new player; resources that are missing here start at 0
    std::vector<EventInstance> FirstRuns;         // one for each event; it runs again every week at the same times
    /// The template of each month's pass. In its rewards, `TokensOfTheMonth` is a placeholder for the tokens of the
    /// hero with index (month - 1).
    Model::BattlePass BattlePass;
    std::vector<StoreProduct> Products;
    std::vector<std::string> RivalNames; // strongest first

    static constexpr const char* TokensOfTheMonth = "token_of_the_month";
};
BOOST_DESCRIBE_STRUCT(ServerOnlyData, (), (StartResources, FirstRuns, BattlePass, Products, RivalNames))

// ---- the complete game data ---------------------------------------------------------------------------------------

/// The fully expanded game data as JSON, keyed by the resource names that clients request: "abilities", "characters",
/// "islands", "node", "dungeons", "requirements", "loottables", "resources", "gachas", "merchants", "events" and
/// "configs".
using ServedData = OrderedMap<std::string, json::array>;

/// Game data of one kind, in authored order.
template <class T, class TId = std::string> class Blueprints : public CachedBlueprintRepository<T, TId> {
public:
    explicit Blueprints(const json::array& items)
        : CachedBlueprintRepository<T, TId>([&items](auto& content) { content.Upsert(json::value(items)); }) {
        this->GetAll(); // throws early on invalid records
    }
};

/// All static game data. Immutable, so any thread may read it.
struct GameData {
    /// Throws a FormatException when a record can't be read, a KeyNotFoundException when a resource is missing.
    GameData(ServedData served, ServerOnlyData serverOnly);
    GameData(const GameData&) = delete;
    ~GameData();

    const ServedData Served;
    const ServerOnlyData ServerOnly;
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
    /// Creates battles between given heroes. It keeps the abilities that it has compiled.
    const std::unique_ptr<Combat::CombatStateFactory> Battles;
    const std::unique_ptr<const Combat::Hybrid::CombatControllerFactory> HybridControllers;
};

/// Reads, expands and validates the data files. Items in the extra folders are added, or override those with the same
/// id. The files that the data names must be in the content folder, if there is one. Throws one FormatException that
/// lists every error with file and line.
std::shared_ptr<const GameData> LoadGameData(const std::filesystem::path& folder,
                                             const std::vector<std::filesystem::path>& extraFolders = {},
                                             const std::filesystem::path& content = {});

} // namespace Korvane::Sandbox
