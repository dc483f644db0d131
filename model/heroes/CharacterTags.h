#pragma once
#include "model/heroes/Character.h"

// Tags are case-sensitive. An empty tag list matches every character, for both "any" and "all".

namespace Korvane::Model {

using Tags = std::vector<std::string>;
using Characters = std::vector<std::shared_ptr<const Character>>;

bool HasTag(const Character& character, std::string_view tag);
bool HasAnyTag(const Character& character, const Tags& tags);
bool HasAllTags(const Character& character, const Tags& tags);

bool AllHasAllTags(const Characters& characters, const Tags& tags);
bool AllHasAnyTag(const Characters& characters, const Tags& tags);
bool AnyHasAllTags(const Characters& characters, const Tags& tags);
bool AnyHasAnyTag(const Characters& characters, const Tags& tags);

/// Those of the tags that at least one of the characters has.
Tags GetTagsInCharacters(const Characters& characters, const Tags& tags);

// The tags that make the test of the same name true; none when it is false.
Tags GetTagsWhereAllHasAllTags(const Characters& characters, const Tags& tags);
Tags GetTagsWhereAnyHasAllTags(const Characters& characters, const Tags& tags);
Tags GetTagsWhereAllHasAnyTag(const Characters& characters, const Tags& tags);
Tags GetTagsWhereAnyHasAnyTag(const Characters& characters, const Tags& tags);

} // namespace Korvane::Model
