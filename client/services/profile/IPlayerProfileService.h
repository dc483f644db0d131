#pragma once
#include "client/services/profile/PlayerProfileModel.h"
#include "common/tasks/Task.h"

namespace Korvane::Client {
class Leveling;
class IResourceFacade;

class IPlayerProfileService : public Service {
public:
    virtual ~IPlayerProfileService() = default;

    /// The same instance for the app's lifetime.
    virtual PlayerProfileModel& Model() = 0;
    /// Available only after `InitializeAsync`.
    virtual const Client::Leveling& Leveling() const = 0;

    virtual Task<> InitializeAsync(IResourceFacade& resources, std::shared_ptr<const PlayerLevelingConfig> config) = 0;
    /// Raises the player by one level if there is enough experience. Returns true if the level rose; a concurrent
    /// second call returns false.
    virtual Task<bool> TryLevelUp() = 0;
    /// True when the gateway has accepted the name; the profile has it after `UpdatePlayerProfileAsync`. Never throws.
    virtual Task<bool> SelectName(std::string name) = 0;
    virtual Task<> UpdatePlayerProfileAsync() = 0;
    virtual bool OwnsBattlePass() const = 0;
    /// The game time in the player's time zone. Its date defines the player's day, and its month the season.
    virtual DateTime LocalTime() const = 0;
    /// The player's next midnight, in UTC.
    virtual DateTime EndOfDay() const = 0;
};

} // namespace Korvane::Client
