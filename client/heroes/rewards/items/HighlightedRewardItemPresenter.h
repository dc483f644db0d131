#pragma once
#include "client/services/resources/ResourceModel.h"

namespace Korvane::Client {
class HighlightedRewardItemView;
class ICharacterService;

struct HighlightedRewardItemInfo {
    ResourceModel ResourcesModel; // its balance includes the reward
    int Amount = 0;
};

/// Fills a highlighted reward and plans how its balance counts up.
class HighlightedRewardItemPresenter {
public:
    struct CountUp {
        float Delay = 0, Duration = 0; // in seconds
        int NumberOfSteps = 0;
    };
    HighlightedRewardItemPresenter(HighlightedRewardItemView& view, const HighlightedRewardItemInfo& info,
                                   CountUp countUp, const ICharacterService& characters)
        : _view(view), _info(info), _countUp(countUp), _characters(characters) {}

    /// Throws an ArgumentException for a negative duration.
    void Setup() const;

private:
    std::int64_t CalculatePreviousAmount() const;
    void SetupCountUpSequence() const;
    void SetupTokenGoal() const;

    HighlightedRewardItemView& _view;
    const HighlightedRewardItemInfo& _info;
    const CountUp _countUp;
    const ICharacterService& _characters;
};

} // namespace Korvane::Client
