#include "client/map/dungeons/EntryRequirementsModel.h"

namespace Korvane::Client {

EntryRequirementsModel::EntryRequirementsModel(std::shared_ptr<const EntryRequirements> blueprint)
    : Blueprint(std::move(blueprint)) {
    using Kind = RequirementKind;
    const auto add = [&](Kind kind, std::string name, auto value) {
        Entries.push_back(std::make_shared<EntryRequirementModel>(kind, std::move(name), std::move(value)));
    };
    const auto addEach = [&](Kind kind, const auto& wanted) {
        for (const auto& each : wanted.value_or(std::remove_cvref_t<decltype(*wanted)>()))
            if constexpr (std::is_same_v<decltype(each), const std::string&>)
                add(kind, each, each);
            else
                add(kind, std::string(NameOf(each)), each);
    };
    const auto addMinimum = [&](Kind kind, const char* name, const auto& minimum) {
        if (minimum <= 0) return;
        if constexpr (std::is_same_v<decltype(minimum), const int&>)
            add(kind, name + std::to_string(minimum), std::monostate());
        else
            add(kind, name + minimum.ToString(), std::monostate());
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
