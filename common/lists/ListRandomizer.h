#pragma once
#include "common/json/Describe.h"
#include "common/numbers/Random.h"

namespace Common {

enum class RandomCondition { AllowDuplicates, Unique };
DESCRIBE_ENUM(RandomCondition, AllowDuplicates, Unique)

/// Picks random items from lists, with one random draw per item.
class ListRandomizer {
public:
    explicit ListRandomizer(IRandom& random) : _random(random) {}

    /// Returns `maxCount` items; with `Unique`, at most as many as the source has.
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
