#include "client/services/dungeons/DungeonService.h"
#include "client/services/roster/ICharacterService.h"
#include "client/services/roster/TeamService.h"
#include "common/tasks/Waits.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/BlueprintClients.h"
#include "model/heroes/CharacterTags.h"

namespace Korvane::Client {

bool DungeonModel::CanEnter() const {
    return std::ranges::all_of(Requirements, [](const auto& set) { return set->IsFulfilled.Value(); });
}

DungeonService::DungeonService(const Gateway::ApiGatewayClient& gateway, IPlayerProfileService& profile)
    : ServiceBase(*gateway.Blueprints().DungeonRepository), EntryRequirementsValidator(profile), _gateway(gateway) {}

Task<> DungeonService::CacheModelsAsync(Task<Items> items) {
    const auto requirements =
        RunOnWorker([this] { return _gateway.Blueprints().EntryRequirementsRepository->GetAll(); });
    co_await WhenAll({items, requirements});
    for (const auto& dungeon : items.Result()) {
        const auto wanted = dungeon->EntryRequirementsIds.value_or(std::vector<std::string>());
        EntryRequirementsModels sets;
        for (const auto& each : requirements.Result())
            if (std::ranges::find(wanted, each->Id) != wanted.end())
                sets.push_back(std::make_shared<EntryRequirementsModel>(each));
        if (sets.empty()) sets.push_back(EntryRequirementsModel::Empty());
        AddModel(dungeon->Id, std::make_shared<DungeonModel>(dungeon, std::move(sets)));
    }
}

void DungeonService::ValidateRequirements(const TeamService& teams) const {
    if (const auto team = teams.GetPlayerTeam())
        for (const auto& dungeon : GetAll()) ValidateRequirements(*dungeon, team->Characters());
}

static std::pair<const Enemy&, std::shared_ptr<CharacterModel>> Representative(const DungeonModel& dungeon,
                                                                               const ICharacterService& characters) {
    const auto& waves = dungeon.Blueprint->Waves;
    if (!waves || waves->empty() || waves->back().Enemies.empty())
        throw InvalidOperationException("There are no enemies in dungeon \"" + dungeon.Blueprint->Id + "\".");
    const auto& enemies = waves->back().Enemies;
    for (const auto& enemy : enemies) {
        auto character = characters.Get(enemy.NpcId);
        const auto& attributes = character->Blueprint->NpcAttributes;
        if (attributes && (attributes->Type == NpcType::Miniboss || attributes->Type == NpcType::RaidBoss))
            return {enemy, std::move(character)};
    }
    return {enemies.front(), characters.Get(enemies.front().NpcId)};
}

std::shared_ptr<CharacterModel> GetDungeonEnemyRepresentative(const DungeonModel& dungeon,
                                                              const ICharacterService& characters) {
    return Representative(dungeon, characters).second;
}

CharacterColor GetDungeonEnemyRepresentativeColor(const DungeonModel& dungeon, const ICharacterService& characters) {
    const auto [enemy, character] = Representative(dungeon, characters);
    return enemy.Color.value_or(character->Blueprint->BaseColor);
}

DungeonRequirementTagType GetTagType(std::string_view tag) {
    using Type = DungeonRequirementTagType;
    static constexpr std::pair<std::string_view, Type> Prefixes[] = {
        {"Team_", Type::Team}, {"Race_", Type::Race}, {"Color_", Type::Color}, {"Event_", Type::SpecificHero}};
    for (const auto& [prefix, type] : Prefixes)
        if (tag.starts_with(prefix)) return type;
    return Type::Unknown;
}

std::string GetTagDisplayName(const std::string& tag) {
    return GetTagType(tag) == DungeonRequirementTagType::Unknown ? tag : tag.substr(tag.find('_') + 1);
}

std::vector<DungeonRequiredHeroResult> GetRequirementMatchingHeroes(const DungeonModel& dungeon,
                                                                    const ICharacterService& characters) {
    std::vector<DungeonRequiredHeroResult> results;
    for (const auto& set : dungeon.Requirements) {
        if (!set->Blueprint || !set->Blueprint->AllRequiredTagsForAllHeroes) continue;
        for (const auto& tag : *set->Blueprint->AllRequiredTagsForAllHeroes)
            for (const auto& character : characters.GetAll())
                if (HasTag(*character->Blueprint, tag)) results.push_back({character, tag, GetTagType(tag), set});
    }
    return results;
}

} // namespace Korvane::Client
