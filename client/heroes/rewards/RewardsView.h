#pragma once
#include "client/foundation/screens/UiBase.h"
#include "client/heroes/rewards/RewardsContainer.h"
#include "client/heroes/rewards/RewardsPresenter.h"
#include "client/presentation/studio/PhotoStudioView.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {
class ChestView;
class HighlightedRewardItemViewFactory;
class RewardItemFactory;

/// `UiId::RewardsScreen`: shows what a battle, a quest or a gift has brought. It changes no balance.
class RewardsView : public UiBaseOf<RewardsViewState>, private IRewardsView {
public:
    void Construct(RewardItemFactory& itemFactory, HighlightedRewardItemViewFactory& highlightedItemFactory,
                   std::shared_ptr<RewardsPresenter> presenter);
    void Terminate() override;
    /// Called when the close button is clicked.
    void RegisterCallback(std::function<void()> action) { Listen(_closeButton->Clicked, std::move(action)); }

    BOOST_DESCRIBE_CLASS(RewardsView, (UiBaseOf<RewardsViewState>), (), (),
                         (_container, _closeButton, _highlightedRewardButton, _skipButton, _counter,
                          _remainingRewardsCounter, _highlightedRewardAnchor, _resultTitle, _emptyInfo,
                          _photoStudioView, _openChestHint, _openedParcel, _openedFurniture, _news, _newsText))

private:
    void InitializeInternal() override;

    void AddItem(const std::string& iconPath, int amount, ResourceRarity rarity) override;
    void HighlightReward(const ResourceModel& resource, int amount) override;
    void DestroyHighlightedReward() override;
    void SetHighlightRewardUIEnabled(bool enabled) override;
    void SetHighlightedRewardButtonEnabled(bool enabled) override;
    void SetCounterValue(int remaining) override;
    void SetResultTitleEnabled(bool enabled) override;
    void SetNews(const std::string& text) override;
    void InitializePhotoStudioView() override;
    void SetChestEnabled(bool show) override;
    RoutineHandle OpenChest(std::function<void()> done) override;

    Ref<RewardsContainer> _container;
    Ref<Button> _closeButton, _highlightedRewardButton, _skipButton;
    Ref<SceneObject> _counter, _highlightedRewardAnchor;
    Ref<Label> _remainingRewardsCounter;
    Ref<SceneObject> _resultTitle; // holds the close button
    Ref<SceneObject> _news;
    Ref<Label> _newsText;
    Ref<SceneObject> _emptyInfo; // shown until the summary has an item
    Ref<PhotoStudioView> _photoStudioView;
    Ref<SceneObject> _openChestHint;
    Ref<ChestView> _chestView;                                  // owned by the studio
    Ref<SceneObject> _openedParcel;                             // below the summary
    OrderedMap<std::string, Ref<SceneObject>> _openedFurniture; // in its place, by the gacha's id

    RewardItemFactory* _itemFactory = nullptr;
    HighlightedRewardItemViewFactory* _highlightedRewardItemViewFactory = nullptr;
    std::shared_ptr<RewardsPresenter> _presenter;
};

} // namespace Korvane::Client
