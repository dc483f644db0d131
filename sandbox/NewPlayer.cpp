#include "sandbox/NewPlayer.h"
#include "common/tasks/Clock.h"
#include "model/player/PlayerNameBuilder.h"
#include "sandbox/GameData.h"
#include "sandbox/rules/dungeons/Events.h"
#include "sandbox/rules/dungeons/Map.h"
#include "sandbox/rules/economy/Balances.h"
#include "sandbox/rules/player/Heroes.h"
#include "sandbox/rules/player/Profile.h"

namespace Korvane::Sandbox {

NewPlayer& NewPlayer::AddChange(std::function<void(Player&)> change) {
    _changes.push_back(std::move(change));
    return *this;
}

NewPlayer& NewPlayer::Level(int level) {
    return AddChange([=](Player& player) {
        player.Profile.Level = level;
        SettleExperience(player);
    });
}

NewPlayer& NewPlayer::Finished(const std::string& nodeId, int rating) {
    return AddChange([=](Player& player) {
        const auto& islands = player.Data->Islands;
        const auto end = islands.Get(GetNonNull(player.Data->MapNodes, nodeId)->IslandId);
        for (const auto& island : islands.GetAll()) {
            if (island != end && (island->Type != IslandType::Regular || end->Type != IslandType::Regular)) continue;
            for (const auto& id : island->MapNodeIds) {
                CompleteNode(player, id, rating);
                if (id == nodeId) return;
            }
        }
    });
}

NewPlayer& NewPlayer::FinishedCampaign() {
    return AddChange([](Player& player) {
        for (const auto& island : player.Data->Islands.GetAll())
            if (island->Type == IslandType::Regular)
                for (const auto& id : island->MapNodeIds) CompleteNode(player, id, 3);
    });
}

NewPlayer& NewPlayer::Owns(const std::string& heroName, Hero hero) {
    return AddChange([=](Player& player) {
        const auto character = GetNonNull(player.Data->Characters, AsGuid(heroName));
        const auto known = std::ranges::find(player.Combatants, character->Id, &PlayerCombatant::CharacterId);
        const bool isNew = known == player.Combatants.end(); // AddHero invalidates the iterator
        auto& owned = isNew ? AddHero(player, *character) : *known;
        owned.Level = hero.level;
        owned.AscensionTier = hero.tier;
        if (hero.stars) owned.Stars = hero.stars;
        UpdateStats(*player.Data, owned);
        auto& team = player.Teams.front().CombatantIds;
        if (isNew && team.size() < TeamSize) team.push_back(owned.Id);
    });
}

NewPlayer& NewPlayer::Has(const std::string& resourceId, std::int64_t amount) {
    return AddChange([=](Player& player) { SetBalance(player, resourceId, amount); });
}

Player NewPlayer::Create(const GameData& data, int seed) const {
    Player player;
    player.Data = &data;
    player.CreatedAt = DateTimeProvider::UtcNow();
    player.Seed = seed;
    player.Bearer = Guid::New().ToString();
    player.Platform = {Guid::New().ToString(), Guid::New().ToString(), Guid::New().ToString()};

    const auto starters = data.Configs.Get<PlayerTeamConfig>()->DefaultCharacterIds;
    auto& profile = player.Profile;
    profile.Id = Guid::New();
    profile.VantorId = player.Platform.PlayerId;
    profile.Name = PlayerNameBuilder::Build(profile.Id);
    profile.Level = 1;
    profile.AvatarId = GetNonNull(data.Characters, starters.at(0))->AvatarResourceId;

    auto& team = AddTeam(player);
    for (const auto& id : starters) team.CombatantIds.push_back(AddHero(player, *GetNonNull(data.Characters, id)).Id);
    for (const auto& [resourceId, quantity] : data.ServerOnly.StartResources) SetBalance(player, resourceId, quantity);
    SettleEvents(player);

    for (const auto& change : _changes) change(player);
    return player;
}

} // namespace Korvane::Sandbox
