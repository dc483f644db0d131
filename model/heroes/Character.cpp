#include "model/heroes/Character.h"
#include <algorithm>

namespace Korvane::Model {

bool HasColor(CharacterColor color) { return color != CharacterColor::Default && color != CharacterColor::None; }

bool HasTag(const Character& character, std::string_view tag) {
    return character.Tags && std::ranges::count(*character.Tags, tag);
}
bool HasAnyTag(const Character& character, const std::vector<std::string>& tags) {
    return tags.empty() || std::ranges::any_of(tags, [&](const auto& tag) { return HasTag(character, tag); });
}
bool HasAllTags(const Character& character, const std::vector<std::string>& tags) {
    return std::ranges::all_of(tags, [&](const auto& tag) { return HasTag(character, tag); });
}

} // namespace Korvane::Model
