#pragma once
#include "common/data/Repository.h"

// The repository interfaces of the game's records.

namespace Common {
template <class T, class TId> class JsonBlueprintRepositoryBase;
}

namespace Korvane::Model {
using namespace Common;

struct Ability;
struct BattlePass;
struct Character;
struct Dungeon;
struct EntryRequirements;
struct Event;
struct EventInstance;
struct Gacha;
struct Island;
struct LootTable;
struct MapNode;
struct MapNodeCriteria;
struct MapNodeResolved;
struct Merchant;
struct PlayerCombatant;
struct PlayerProfile;
struct PlayerProfileCriteria;
struct PlayerTeam;
struct Resource;

using IReadOnlyAbilityRepository = IBlueprintRepository<Ability, Guid>;
using IReadOnlyCharacterRepository = IBlueprintRepository<Character, Guid>;
using IReadOnlyIslandRepository = IBlueprintRepository<Island, std::string>;
using IReadOnlyMapNodeRepository = IBlueprintRepository<MapNode, std::string>;
using IReadOnlyDungeonRepository = IBlueprintRepository<Dungeon, std::string>;
using IReadOnlyEntryRequirementsRepository = IBlueprintRepository<EntryRequirements, std::string>;
using IReadOnlyResourceRepository = IBlueprintRepository<Resource, std::string>;
using IReadOnlyLootTableRepository = IBlueprintRepository<LootTable, std::string>;
using IReadOnlyGachaRepository = IBlueprintRepository<Gacha, std::string>;
using IReadOnlyMerchantRepository = IBlueprintRepository<Merchant, std::string>;
using IReadOnlyEventRepository = IBlueprintRepository<Event, std::string>;

class IReadOnlyEventInstanceRepository : public virtual IBlueprintRepository<EventInstance, Guid> {
public:
    /// Fetches changes, since events start and end while the app runs.
    virtual void Update() const = 0;
};

class IReadOnlyBattlePassRepository : public virtual IBlueprintRepository<BattlePass, std::string> {
public:
    using IBlueprintRepository::Get;
    /// The pass of the date's month, or null.
    std::shared_ptr<const BattlePass> Get(DateTime date) const;
    /// Fetches changes, since months begin while the app runs.
    virtual void Update() const = 0;
};

using IAbilityRepository = IWritableBlueprintRepository<Ability, Guid>;
using ICharacterRepository = IWritableBlueprintRepository<Character, Guid>;
using JsonAbilityRepository = JsonBlueprintRepositoryBase<Ability, Guid>;
using JsonCharacterRepository = JsonBlueprintRepositoryBase<Character, Guid>;

class IReadOnlyPlayerTeamRepository : public virtual IReadOnlyRepository<PlayerTeam, Guid> {
public:
    /// The heroes of a team, in team order.
    virtual std::vector<std::shared_ptr<PlayerCombatant>> GetCombatants(const Guid& id) const = 0;
};

class IPlayerProfileRepository : public virtual IRepository<PlayerProfile, Guid>,
                                 public virtual IReadOnlyRangeRepository<PlayerProfile, Guid>,
                                 public virtual ISearchableRepository<PlayerProfile, PlayerProfileCriteria>,
                                 public virtual ITransactionalRepository {};

class IMapNodeResolvedRepository : public virtual IRepository<MapNodeResolved, Guid>,
                                   public virtual IRangeRepository<MapNodeResolved, Guid>,
                                   public virtual ISearchableRepository<MapNodeResolved, MapNodeCriteria> {
public:
    virtual std::shared_ptr<MapNodeResolved> SetFinished(const std::string& nodeId, const Guid& playerId,
                                                         int rating) = 0;
    virtual std::optional<DateTime> GetFinishedTime(const std::string& dungeonId, const Guid& playerId) const = 0;
};

} // namespace Korvane::Model
