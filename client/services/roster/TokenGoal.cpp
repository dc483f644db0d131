#include "client/services/roster/TokenGoal.h"
#include "client/services/progression/Promotion.h"
#include "client/services/roster/ICharacterService.h"

namespace Korvane::Client {

std::optional<TokenGoal> GetTokenGoal(const ICharacterService& characters, const std::string& resourceId) {
    for (const auto& hero : characters.GetHeroes())
        if (hero->Blueprint->HeroAttributes->TokenResourceId == resourceId &&
            !characters.Promotion().IsAtMaxStars(*hero))
            return TokenGoal{hero, characters.GetTokensNeededToProgress(*hero)};
    return {};
}

std::string DescribeReached(const std::optional<TokenGoal>& goal, std::int64_t amount) {
    if (!goal || amount < goal->Tokens) return "";
    return goal->Hero->Blueprint->Name +
           (goal->Hero->IsUnlocked() ? " is ready for another star!" : " can join you now!");
}

} // namespace Korvane::Client
