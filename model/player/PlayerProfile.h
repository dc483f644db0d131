#pragma once
#include "common/tasks/Clock.h"
#include "model/resources/Resource.h"

namespace Korvane::Model {

struct PlayerProfile : IdItemBase<Guid> {
    std::string VantorId, Name;
    int Level = 0;
    std::string AvatarId;
    int UtcOffset = 0;                        // minutes
    std::optional<DateTime> BattlePassSeason; // the last one for which the player bought the battle pass
};
BOOST_DESCRIBE_STRUCT(PlayerProfile, (IdItemBase<Guid>), (VantorId, Name, Level, AvatarId, UtcOffset, BattlePassSeason))

/// The player's local time, which all daily rules use.
DateTime GetLocalTime(const PlayerProfile& player, DateTime now = DateTimeProvider::UtcNow());
/// Whether the player has bought the battle pass of that month.
bool OwnsBattlePass(const PlayerProfile& player, DateTime now = DateTimeProvider::UtcNow());

/// The profile as other players see it.
struct PublicPlayerProfile : IdItemBase<Guid> {
    std::string Name;
    int Level = 0;
    std::string AvatarResourceId; // art of a hero
};
BOOST_DESCRIBE_STRUCT(PublicPlayerProfile, (IdItemBase<Guid>), (Name, Level, AvatarResourceId))

struct PlayerProfileCriteria {
    std::string VantorId;
};
BOOST_DESCRIBE_STRUCT(PlayerProfileCriteria, (), (VantorId))

struct PlayerLevelingResult {
    std::shared_ptr<PlayerProfile> Profile;
    std::vector<ResourceQuantity> Rewards;
    std::vector<std::shared_ptr<PlayerResource>> AffectedResources;
};
BOOST_DESCRIBE_STRUCT(PlayerLevelingResult, (), (Profile, Rewards, AffectedResources))

struct PlayerLevel {
    int Level = 0;
    std::int64_t XpRequired = 0; // cumulative
};
BOOST_DESCRIBE_STRUCT(PlayerLevel, (), (Level, XpRequired))

struct PlayerLevelingConfig {
    static constexpr const char* ConfigKey = "PlayerLevelingConfig";
    std::vector<PlayerLevel> Levels;
};
BOOST_DESCRIBE_STRUCT(PlayerLevelingConfig, (), (Levels))

} // namespace Korvane::Model
