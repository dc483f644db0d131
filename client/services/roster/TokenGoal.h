#pragma once
#include "client/services/roster/CharacterModel.h"
#include <optional>

namespace Korvane::Client {
class ICharacterService;

/// What a hero's tokens lead to: the hero itself, or its next star.
struct TokenGoal {
    std::shared_ptr<const CharacterModel> Hero;
    std::int64_t Tokens = 0; // how many it takes
};

/// Empty for a resource that is no hero's token, and for a hero with all stars.
std::optional<TokenGoal> GetTokenGoal(const ICharacterService& characters, const std::string& resourceId);

/// Says what a balance that has reached its goal suffices for; otherwise empty.
std::string DescribeReached(const std::optional<TokenGoal>& goal, std::int64_t amount);

} // namespace Korvane::Client
