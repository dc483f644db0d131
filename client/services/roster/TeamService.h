#pragma once
#include "client/services/roster/CharacterModel.h"
#include "common/tasks/Waits.h"

namespace Korvane::Gateway {
class ApiGatewayClient;
}

namespace Korvane::Client {
class ICharacterService;

/// A team of the player with the heroes in it.
class TeamModel {
public:
    TeamModel(std::shared_ptr<PlayerTeam> team, const ICharacterService& characters);

    const std::shared_ptr<PlayerTeam>& Team() const { return _team; }
    /// Resolves the heroes again, then raises both change events.
    void SetTeam(std::shared_ptr<PlayerTeam> team);
    /// In team order; null for an unknown hero.
    CharacterModels Characters() const { return _heroes; }

    Event<const std::shared_ptr<PlayerTeam>&, const std::shared_ptr<PlayerTeam>&> TeamChanged; // previous, current
    Event<const CharacterModels&, const CharacterModels&> CharactersChanged;

private:
    const ICharacterService& _characters;
    std::shared_ptr<PlayerTeam> _team;
    CharacterModels _heroes;
};

/// The ids of the unlocked ones.
std::vector<Guid> GetCombatantIds(const CharacterModels& heroes);

class TeamService : public Service {
public:
    static constexpr int MaxNumHeroesInTeam = 4;

    TeamService(const Gateway::ApiGatewayClient& gateway, const ICharacterService& characters)
        : _gateway(gateway), _characters(characters) {}

    /// Needs the characters. Throws an InvalidOperationException for a player without a team.
    Task<> CacheAllAsync();
    /// Asks the gateway for a team that isn't known yet.
    Task<std::shared_ptr<TeamModel>> Get(Guid id);
    std::vector<std::shared_ptr<TeamModel>> GetAll() const { return _teams; }
    /// The first one; null when there is none.
    std::shared_ptr<TeamModel> GetPlayerTeam() const { return _teams.empty() ? nullptr : _teams.front(); }
    /// Looks the team's heroes up anew; null for an unknown one.
    CharacterModels GetCharacters(const TeamModel& team) const;
    /// Saves the team. The model changes once the gateway accepts it, so await one call before the next. Locked heroes
    /// are left out.
    Task<> SetCharactersInTeam(std::shared_ptr<TeamModel> team, CharacterModels heroes);
    /// Completes when no team is being saved, whether that succeeds or not.
    Task<> Saved() const;

private:
    Task<> Save(std::shared_ptr<TeamModel> team, CharacterModels heroes) const;

    const Gateway::ApiGatewayClient& _gateway;
    const ICharacterService& _characters;
    std::vector<std::shared_ptr<TeamModel>> _teams;
    std::optional<AnyTask> _save; // the latest
};

} // namespace Korvane::Client
