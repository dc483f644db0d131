#pragma once
#include "combat_engine/recording/CombatResult.h"
#include "combat_engine/creation/CombatContext.h"
#include "model/heroes/Combatant.h"
#include "model/map/Island.h"
#include "model/platform/Payment.h"
#include "model/player/PlayerProfile.h"
#include "model/resources/Loot.h"
#include "model/rewards/Gifts.h"
#include "model/store/Merchant.h"

namespace Korvane::Sandbox {
using namespace Model;

struct GameData;

/// What the cloud platform knows of the player.
struct PlatformAccount {
    std::string PlayerId, RefreshToken, AccessToken;
    Payment::Wallet Wallet;
};
BOOST_DESCRIBE_STRUCT(PlatformAccount, (), (PlayerId, RefreshToken, AccessToken, Wallet))

/// What is counted by day. Map nodes follow the day in UTC, all else that of the player.
struct DayCounters {
    OrderedMap<std::string, int> Plays, Resets; // by map node
    OrderedMap<std::string, int> Exchanges;     // by resource
    OrderedMap<std::string, std::int64_t> Quests;
    std::vector<std::string> ClaimedQuests;
    OrderedMap<int, GiftClaimedAt> Gifts;
};
BOOST_DESCRIBE_STRUCT(DayCounters, (), (Plays, Resets, Exchanges, Quests, ClaimedQuests, Gifts))

/// The player's month in the battle pass.
struct SeasonCounters {
    std::int64_t Score = 0;
    std::vector<int> FreeClaims, PremiumClaims;
};
BOOST_DESCRIBE_STRUCT(SeasonCounters, (), (Score, FreeClaims, PremiumClaims))

struct LootMemory {
    OrderedMap<std::string, int> Misses; // rolls in a row without an item
    std::vector<ClaimedItem> Claimed;    // what comes only once
};
BOOST_DESCRIBE_STRUCT(LootMemory, (), (Misses, Claimed))

/// Where the player stood when a run of an event began.
struct EventStart {
    DateTime Run;
    std::int64_t Balance = 0;
};
BOOST_DESCRIBE_STRUCT(EventStart, (), (Run, Balance))

struct StartedBattle {
    Combat::CombatContext Context;
    std::vector<std::shared_ptr<PlayerCombatant>> Heroes; // as they were
    std::optional<Combat::CombatResult> Result;           // once it is won
};
BOOST_DESCRIBE_STRUCT(StartedBattle, (), (Context, Heroes, Result))

/// Everything that is kept of the player.
struct PlayerState {
    static constexpr int CurrentVersion = 1;

    int Version = CurrentVersion;
    DateTime CreatedAt;
    std::string DataHash; // of the game data that the client has read
    int Seed = 0, Rolls = 0;
    std::string Bearer;
    PlatformAccount Platform;

    PlayerProfile Profile;
    OrderedMap<std::string, PlayerResource> Resources; // those that have ever moved
    std::vector<PlayerCombatant> Combatants;
    std::vector<PlayerTeam> Teams;
    OrderedMap<std::string, MapNodeResolved> Nodes;

    OrderedMap<std::string, DayCounters> Days;       // by date
    OrderedMap<std::string, SeasonCounters> Seasons; // by the first day of the month
    OrderedMap<std::string, PlayerMerchant> Merchants;
    LootMemory Loot;
    OrderedMap<std::string, EventStart> Events;
    std::vector<StartedBattle> Battles; // the newest last
};
BOOST_DESCRIBE_STRUCT(PlayerState, (),
                      (Version, CreatedAt, DataHash, Seed, Rolls, Bearer, Platform, Profile, Resources, Combatants,
                       Teams, Nodes, Days, Seasons, Merchants, Loot, Events, Battles))

/// What the rules work on. A rule that changes the player gets a copy of its own: when it throws, nothing has happened.
struct Player : PlayerState {
    const GameData* Data = nullptr;
    std::vector<std::string> Moved; // resources whose balances the present request has changed
};

} // namespace Korvane::Sandbox
