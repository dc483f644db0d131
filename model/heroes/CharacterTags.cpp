#include "model/heroes/CharacterTags.h"
#include <algorithm>

namespace Korvane::Model {

bool HasTag(const Character& character, std::string_view tag) {
    return character.Tags && std::ranges::count(*character.Tags, tag);
}
bool HasAnyTag(const Character& character, const Tags& tags) {
    return tags.empty() || std::ranges::any_of(tags, [&](const auto& tag) { return HasTag(character, tag); });
}
bool HasAllTags(const Character& character, const Tags& tags) {
    return std::ranges::all_of(tags, [&](const auto& tag) { return HasTag(character, tag); });
}

bool AllHasAllTags(const Characters& characters, const Tags& tags) {
    return std::ranges::all_of(characters, [&](const auto& character) { return HasAllTags(*character, tags); });
}
bool AllHasAnyTag(const Characters& characters, const Tags& tags) {
    return std::ranges::all_of(characters, [&](const auto& character) { return HasAnyTag(*character, tags); });
}
bool AnyHasAllTags(const Characters& characters, const Tags& tags) {
    return std::ranges::any_of(characters, [&](const auto& character) { return HasAllTags(*character, tags); });
}
bool AnyHasAnyTag(const Characters& characters, const Tags& tags) {
    return std::ranges::any_of(characters, [&](const auto& character) { return HasAnyTag(*character, tags); });
}

Tags GetTagsInCharacters(const Characters& characters, const Tags& tags) {
    Tags found;
    std::ranges::copy_if(tags, std::back_inserter(found), [&](const auto& tag) {
        return std::ranges::any_of(characters, [&](const auto& character) { return HasTag(*character, tag); });
    });
    return found;
}

Tags GetTagsWhereAllHasAllTags(const Characters& characters, const Tags& tags) {
    return AllHasAllTags(characters, tags) ? tags : Tags();
}
Tags GetTagsWhereAnyHasAllTags(const Characters& characters, const Tags& tags) {
    return AnyHasAllTags(characters, tags) ? tags : Tags();
}
Tags GetTagsWhereAllHasAnyTag(const Characters& characters, const Tags& tags) {
    return AllHasAnyTag(characters, tags) ? GetTagsInCharacters(characters, tags) : Tags();
}
Tags GetTagsWhereAnyHasAnyTag(const Characters& characters, const Tags& tags) {
    return AnyHasAnyTag(characters, tags) ? GetTagsInCharacters(characters, tags) : Tags();
}

} // namespace Korvane::Model
