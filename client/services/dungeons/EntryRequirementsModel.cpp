#include "client/services/dungeons/EntryRequirementsModel.h"
#include "common/conversions/ConvertTo.h"

namespace Korvane::Client {

EntryRequirementsModel::EntryRequirementsModel(std::shared_ptr<const EntryRequirements> blueprint)
    : Blueprint(std::move(blueprint)) {
    using Kind = RequirementKind;
    const auto add = [&](Kind kind, std::string name, auto value) {
        Entries.push_back(std::make_shared<EntryRequirementModel>(kind, std::move(name), std::move(value)));
    };
    const auto addEach = [&](Kind kind, const auto& wanted) {
        if (!wanted) return;
        for (const auto& each : *wanted) add(kind, ToText(each), each);
    };
    const auto addMinimum = [&](Kind kind, const char* name, auto minimum) {
        if (minimum > 0) add(kind, name + ToText(minimum), std::monostate());
    };
    addEach(Kind::Color, Blueprint->HeroColors);
    addEach(Kind::Race, Blueprint->HeroRaces);
    addEach(Kind::Role, Blueprint->HeroRoles);
    addMinimum(Kind::HeroPower, "Hero Power ", Blueprint->MinimumHeroPower);
    addMinimum(Kind::HeroLevel, "Hero Lv ", Blueprint->MinimumHeroLevel);
    addMinimum(Kind::Stars, "Stars ", Blueprint->MinimumHeroStars);
    addMinimum(Kind::PlayerLevel, "Player Lv ", Blueprint->MinimumPlayerLevel);
    addMinimum(Kind::TeamPower, "Team Power ", Blueprint->MinimumTeamPower);
    addEach(Kind::TagsAllHeroes, Blueprint->AllRequiredTagsForAllHeroes);
    addEach(Kind::TagsAnyHero, Blueprint->AllRequiredTagsForAnyHero);
    addEach(Kind::TagsAllHeroes, Blueprint->AnyRequiredTagsForAllHeroes);
    addEach(Kind::TagsAnyHero, Blueprint->AnyRequiredTagsForAnyHero);
}

std::shared_ptr<EntryRequirementsModel> EntryRequirementsModel::Empty() {
    return std::shared_ptr<EntryRequirementsModel>(new EntryRequirementsModel);
}

std::vector<std::shared_ptr<EntryRequirementModel>>
EntryRequirementsModel::GetEntries(const std::vector<RequirementKind>& kinds) const {
    auto entries = Entries;
    std::erase_if(entries, [&](const auto& entry) { return std::ranges::find(kinds, entry->Kind) == kinds.end(); });
    return entries;
}

} // namespace Korvane::Client
