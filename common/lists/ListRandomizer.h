#pragma once
#include "common/numbers/Random.h"
#include <vector>

namespace Common {

enum class RandomCondition { AllowDuplicates = 0, Unique = 1 };

/// Draws items from lists, one draw an item.
class ListRandomizer {
public:
    explicit ListRandomizer(IRandom& random) : _random(random) {}

    /// As many items as asked for, or, when each may come only once, as many as there are.
    template <class T> std::vector<T> GetRandom(std::vector<T> source, int maxCount, RandomCondition condition) const {
        std::vector<T> picked;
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
