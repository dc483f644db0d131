#include "client/services/roster/TeamFitting.h"
#include "client/services/roster/ICharacterService.h"

namespace Korvane::Client {

static constexpr std::size_t MaxTeamSize = TeamService::MaxNumHeroesInTeam;

static bool Contains(const CharacterModels& heroes, const std::shared_ptr<CharacterModel>& hero) {
    return std::ranges::find(heroes, hero) != heroes.end();
}

/// Locked heroes and empty slots stay out.
static void AddTo(CharacterModels& team, const CharacterModels& heroes) {
    for (const auto& hero : heroes)
        if (team.size() < MaxTeamSize && hero && hero->IsUnlocked() && !Contains(team, hero)) team.push_back(hero);
}

/// Groups the heroes by the type of their tag. Throws for groups that no team can satisfy together.
static OrderedMap<DungeonRequirementTagType, CharacterModels>
GetRequiredRoles(const std::vector<DungeonRequiredHeroResult>& required) {
    OrderedMap<DungeonRequirementTagType, CharacterModels> groups;
    for (const auto& result : required) groups[result.TagType].push_back(result.CharacterModel);

    const auto* specific = groups.Get(DungeonRequirementTagType::SpecificHero);
    if (specific && specific->size() > MaxTeamSize) throw NotSupportedException("Too many heroes specified!");
    if (groups.size() > (specific ? 2u : 1u))
        throw NotSupportedException("Too many different requirement specified! Can only have specific heroes and one "
                                    "category, or one category");
    if (specific && specific->size() == MaxTeamSize && groups.size() == 2)
        throw NotSupportedException("4 specified heroes, no room for category rules!");
    return groups;
}

CharacterModels GetTeamWithRequiredHeroes(const std::vector<DungeonRequiredHeroResult>& required,
                                          const CharacterModels& existingTeam) {
    const auto groups = GetRequiredRoles(required);
    CharacterModels team;
    if (const auto* specific = groups.Get(DungeonRequirementTagType::SpecificHero)) AddTo(team, *specific);
    for (const auto& [type, candidates] : groups) {
        if (type == DungeonRequirementTagType::SpecificHero) continue;
        CharacterModels inTeam, others;
        for (const auto& hero : candidates) {
            if (Contains(existingTeam, hero))
                inTeam.push_back(hero);
            else if (hero->IsUnlocked())
                others.push_back(hero);
        }
        std::ranges::stable_sort(others, {}, [](const auto& hero) { return hero->PlayerCombatant.Value()->Power; });
        AddTo(team, inTeam);
        AddTo(team, others);
    }
    AddTo(team, existingTeam);
    return team;
}

CharacterModels GetFittingHeroes(const EntryRequirementsModels& requirements, const ICharacterService& characters,
                                 const EntryRequirementsValidator& validator) {
    auto heroes = characters.GetAll();
    std::erase_if(heroes, [&](const auto& hero) {
        return !hero->IsUnlocked() || !std::ranges::all_of(requirements, [&](const auto& set) {
            return validator.FulfillsRequirements(*set, hero);
        });
    });
    return heroes;
}

CharacterModels FitTeam(CharacterModels team, const EntryRequirementsModels& requirements,
                        const ICharacterService& characters, const EntryRequirementsValidator& validator) {
    std::erase_if(team, [&](const auto& hero) {
        return !hero || std::ranges::none_of(
                            requirements, [&](const auto& set) { return validator.FulfillsRequirements(*set, hero); });
    });
    AddTo(team, GetFittingHeroes(requirements, characters, validator));
    return team;
}

} // namespace Korvane::Client
