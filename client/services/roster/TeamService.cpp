#include "client/services/roster/TeamService.h"
#include "client/services/roster/ICharacterService.h"
#include "common/lists/Lists.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/clients/PlayerClients.h"

namespace Korvane::Client {

static CharacterModels FindHeroes(const PlayerTeam& team, const ICharacterService& characters) {
    CharacterModels heroes;
    for (const auto& id : team.CombatantIds) heroes.push_back(characters.GetByCombatantId(id));
    return heroes;
}

std::vector<Guid> GetCombatantIds(const CharacterModels& heroes) {
    std::vector<Guid> ids;
    for (const auto& hero : heroes)
        if (hero && hero->IsUnlocked()) ids.push_back(hero->PlayerCombatant.Value()->Id);
    return ids;
}

TeamModel::TeamModel(std::shared_ptr<PlayerTeam> team, const ICharacterService& characters) : _characters(characters) {
    SetTeam(std::move(team));
}

void TeamModel::SetTeam(std::shared_ptr<PlayerTeam> team) {
    const auto previousTeam = std::exchange(_team, std::move(team));
    const auto heroes = FindHeroes(*_team, _characters);
    const auto previousHeroes = std::exchange(_heroes, heroes);
    CharactersChanged(previousHeroes, heroes);
    TeamChanged(previousTeam, std::shared_ptr(_team));
}

static const Guid& TeamIdOf(const std::shared_ptr<TeamModel>& team) { return team->Team()->Id; }

Task<> TeamService::CacheAllAsync() {
    std::vector<std::shared_ptr<TeamModel>> teams;
    for (auto& team : co_await _gateway.PlayerTeam().GetAsync()) {
        if (FindOrNull(teams, team->Id, TeamIdOf))
            throw ArgumentException("Several teams have the id " + team->Id.ToString() + ".");
        teams.push_back(std::make_shared<TeamModel>(std::move(team), _characters));
    }
    if (teams.empty()) throw InvalidOperationException("The player has no team.");
    _teams = std::move(teams);
}

Task<std::shared_ptr<TeamModel>> TeamService::Get(Guid id) {
    const auto known = [&] { return FindOrNull(_teams, id, TeamIdOf); };
    if (auto team = known()) co_return team;
    auto read = co_await _gateway.PlayerTeam().GetAsync(id);
    if (auto team = known()) co_return team; // a concurrent call has added it
    co_return _teams.emplace_back(std::make_shared<TeamModel>(std::move(read), _characters));
}

CharacterModels TeamService::GetCharacters(const TeamModel& team) const {
    return FindHeroes(*team.Team(), _characters);
}

Task<> TeamService::SetCharactersInTeam(std::shared_ptr<TeamModel> team, CharacterModels heroes) {
    const auto save = Save(std::move(team), std::move(heroes));
    _save = save;
    return save;
}

Task<> TeamService::Save(std::shared_ptr<TeamModel> team, CharacterModels heroes) const {
    team->SetTeam(co_await _gateway.PlayerTeam().SetCombatantsAsync(team->Team()->Id, GetCombatantIds(heroes)));
}

Task<> TeamService::Saved() const {
    if (_save) co_await AnyTask(*_save);
}

} // namespace Korvane::Client
