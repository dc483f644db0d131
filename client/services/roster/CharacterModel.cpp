#include "client/services/roster/CharacterModel.h"

namespace Korvane::Client {

std::string GetTeamTag(const CharacterModel& character) {
    static constexpr std::string_view Prefix = "Team_";
    for (const auto& tag : character.Blueprint->Tags.value_or(std::vector<std::string>()))
        if (tag.starts_with(Prefix)) return tag.substr(Prefix.size());
    return "";
}

} // namespace Korvane::Client
