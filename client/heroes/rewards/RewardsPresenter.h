#pragma once
#include "client/heroes/rewards/RewardsViewState.h"
#include "client/services/resources/ResourceModel.h"
#include "engine/frame/Routine.h"

namespace Common {
class ISignalBusAdapter;
}

namespace Korvane::Client {
class ICharacterService;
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
    /// Stands above the summary.
    virtual void SetNews(const std::string& text) = 0;

    /// Loads the chest and lets it drop in.
    virtual void InitializePhotoStudioView() = 0;
    virtual void SetChestEnabled(bool show) = 0;
    /// `done` is not called once the returned routine has been stopped.
    virtual RoutineHandle OpenChest(std::function<void()> done) = 0;
};

/// Steps through the chest, if there is one, and the rewards, and ends with their summary.
class RewardsPresenter {
public:
    RewardsPresenter(IResourceFacade& resourceFacade, const ICharacterService& characterService,
                     ISignalBusAdapter& signalBus)
        : _resourceFacade(resourceFacade), _characterService(characterService), _signalBus(signalBus) {}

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
    void ShowFirstReward();
    void ShowNextReward();

    IResourceFacade& _resourceFacade;
    const ICharacterService& _characterService;
    ISignalBusAdapter& _signalBus;
    IRewardsView* _view = nullptr; // owns this presenter
    std::vector<Reward> _rewards;
    int _highlightedRewardIndex = -1; // negative while the chest is shown
    RoutineHandle _openChestCoroutine;
};

} // namespace Korvane::Client
