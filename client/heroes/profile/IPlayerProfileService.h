#pragma once
#include "client/heroes/profile/PlayerProfileModel.h"
#include "common/tasks/Task.h"

namespace Korvane::Client {
class Leveling;
class IResourceFacade;

class IPlayerProfileService {
public:
    virtual ~IPlayerProfileService() = default;

    /// The same one for as long as the app lives.
    virtual PlayerProfileModel& Model() = 0;
    /// There only after `InitializeAsync`.
    virtual const Client::Leveling& Leveling() const = 0;

    virtual Task<> InitializeAsync(IResourceFacade& resources, std::shared_ptr<const PlayerLevelingConfig> config) = 0;
    /// Raises the player by one level if there is enough experience. True when the level rose; only who asked first
    /// learns of it.
    virtual Task<bool> TryLevelUp() = 0;
    /// True when the gateway has accepted the name; the profile shows it after `UpdatePlayerProfileAsync`. Never fails.
    virtual Task<bool> SelectName(std::string name) = 0;
    virtual Task<> UpdatePlayerProfileAsync() = 0;
    virtual bool OwnsBattlePass() const = 0;
    /// The game's time on the player's clock: with its date begins the player's day, and with its month the season.
    virtual DateTime LocalTime() const = 0;
};

} // namespace Korvane::Client
