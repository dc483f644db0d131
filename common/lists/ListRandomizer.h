#pragma once
#include "common/json/Describe.h"
#include "common/numbers/Random.h"

namespace Common {

enum class RandomCondition { AllowDuplicates, Unique };
DESCRIBE_ENUM(RandomCondition, AllowDuplicates, Unique)

/// Draws items from lists, one draw an item.
class ListRandomizer {
public:
    explicit ListRandomizer(IRandom& random) : _random(random) {}

    /// As many items as asked for, or, when each may come only once, as many as there are.
    template <class List> List GetRandom(List source, int maxCount, RandomCondition condition) const {
        List picked;
        for (int i = 0; i < maxCount && !source.empty(); ++i) {
            const auto pick = source.begin() + _random.Next(0, int(source.size()));
            picked.push_back(*pick);
            if (condition == RandomCondition::Unique) source.erase(pick);
        }
        return picked;
    }

private:
    IRandom& _random;
};

} // namespace Common
