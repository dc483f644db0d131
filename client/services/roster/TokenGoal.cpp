#include "client/services/roster/TokenGoal.h"
#include "client/services/progression/Promotion.h"
#include "client/services/roster/ICharacterService.h"
#include <fmt/format.h>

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

std::string FormatProgress(std::int64_t amount, const std::optional<TokenGoal>& goal) {
    const auto shown = std::to_string(amount);
    return goal ? fmt::format("{0} of {1}", shown, goal->Tokens) : shown;
}

} // namespace Korvane::Client
