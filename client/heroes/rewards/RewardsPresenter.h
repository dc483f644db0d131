#pragma once
#include "client/heroes/resources/ResourceModel.h"
#include "client/heroes/rewards/RewardsViewState.h"

namespace Common {
class ISignalBusAdapter;
}

namespace Korvane::Client {
class IResourceFacade;

class IRewardsView {
public:
    virtual ~IRewardsView() = default;

    /// Adds an item to the summary.
    virtual void AddItem(const std::string& iconPath, int amount, ResourceRarity rarity) = 0;
    virtual void HighlightReward(const ResourceModel& resource, int amount) = 0;
    virtual void DestroyHighlightedReward() = 0;
    /// The highlighted reward, the counter and the skip button.
    virtual void SetHighlightRewardUIEnabled(bool enabled) = 0;
    virtual void SetHighlightedRewardButtonEnabled(bool enabled) = 0;
    virtual void SetCounterValue(int remaining) = 0;
    virtual void SetResultTitleEnabled(bool enabled) = 0;
};

/// Steps through the rewards one at a time and ends with their summary.
class RewardsPresenter {
public:
    RewardsPresenter(IResourceFacade& resourceFacade, ISignalBusAdapter& signalBus)
        : _resourceFacade(resourceFacade), _signalBus(signalBus) {}

    /// Leaves out rewards that can't be shown. With none left it goes straight to the summary.
    void Setup(IRewardsView& view, const RewardsViewState& state);
    /// Handles a tap on the screen.
    void Step();
    void EndHighlightRewardsSequence();
    /// Fires `OnRewardCloseSignal`.
    void Dispose();

private:
    struct Reward {
        ResourceModel Resource;
        int Amount;
    };
    void AddReward(const ResourceQuantity& reward);
    void HighlightCurrentReward();

    IResourceFacade& _resourceFacade;
    ISignalBusAdapter& _signalBus;
    IRewardsView* _view = nullptr; // owns this presenter
    std::vector<Reward> _rewards;
    int _highlightedRewardIndex = 0;
};

} // namespace Korvane::Client
