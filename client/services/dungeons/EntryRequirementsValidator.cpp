#include "client/services/dungeons/EntryRequirementsValidator.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "model/heroes/CharacterTags.h"

namespace Korvane::Client {

bool EntryRequirementsValidator::Validate(const EntryRequirements& requirements, const EntryRequirementModel& entry,
                                          const CharacterModels& heroes) const {
    const auto all = [&](auto condition) {
        return std::ranges::all_of(heroes, [&](const auto& hero) { return condition(*hero); });
    };
    const auto any = [&](auto condition) {
        return std::ranges::any_of(heroes, [&](const auto& hero) { return condition(*hero); });
    };
    const auto allReach = [&](auto value, auto minimum) {
        return all([&](const CharacterModel& hero) {
            return hero.IsUnlocked() && std::invoke(value, *hero.PlayerCombatant.Value()) >= minimum;
        });
    };
    const auto hasTag = [&](const CharacterModel& hero) {
        return HasTag(*hero.Blueprint, std::get<std::string>(entry.Value));
    };
    using Kind = RequirementKind;
    switch (entry.Kind) {
    case Kind::Color: // one is enough
        return any([&](const CharacterModel& hero) {
            return hero.Blueprint->BaseColor == std::get<CharacterColor>(entry.Value);
        });
    case Kind::Race:
        return all(
            [&](const CharacterModel& hero) { return hero.Blueprint->Race == std::get<CharacterRace>(entry.Value); });
    case Kind::Role:
        return all([&](const CharacterModel& hero) {
            return hero.IsHero() && hero.Blueprint->HeroAttributes->Role == std::get<HeroRole>(entry.Value);
        });
    case Kind::HeroLevel:
        return allReach(&PlayerCombatant::Level, requirements.MinimumHeroLevel);
    case Kind::Stars:
        return allReach(&PlayerCombatant::Stars, requirements.MinimumHeroStars);
    case Kind::HeroPower:
        return allReach(&PlayerCombatant::Power, requirements.MinimumHeroPower);
    case Kind::TeamPower: // each hero on its own
        return allReach(&PlayerCombatant::Power, requirements.MinimumTeamPower);
    case Kind::PlayerLevel:
        return _profile.Model().Player().Level >= requirements.MinimumPlayerLevel;
    case Kind::TagsAllHeroes:
        return all(hasTag);
    case Kind::TagsAnyHero:
        return any(hasTag);
    }
    return false;
}

void EntryRequirementsValidator::ValidateRequirements(const EntryRequirementsModels& sets,
                                                      CharacterModels heroes) const {
    std::erase(heroes, nullptr);
    for (const auto& set : sets) {
        for (const auto& entry : set->Entries) entry->IsFulfilled.Set(Validate(*set->Blueprint, *entry, heroes));
        set->IsFulfilled.Set(
            std::ranges::all_of(set->Entries, [](const auto& entry) { return entry->IsFulfilled.Value(); }));
    }
}

bool EntryRequirementsValidator::FulfillsRequirements(const EntryRequirementsModel& set,
                                                      const std::shared_ptr<CharacterModel>& hero) const {
    return std::ranges::all_of(set.Entries, [&](const auto& entry) {
        const bool isPerHero = entry->Kind != RequirementKind::PlayerLevel && entry->Kind != RequirementKind::TeamPower;
        return !isPerHero || Validate(*set.Blueprint, *entry, {hero});
    });
}

} // namespace Korvane::Client
