#include "client/heroes/rewards/RewardsPresenter.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/services/roster/TokenGoal.h"
#include "common/events/SignalBus.h"

namespace Korvane::Client {

void RewardsPresenter::Setup(IRewardsView& view, const RewardsViewState& state) {
    _view = &view;
    for (const auto& reward : state.Rewards) CatchAndLog("a reward", [&] { AddReward(reward); });
    if (_rewards.empty()) return EndHighlightRewardsSequence();
    view.SetHighlightedRewardButtonEnabled(true);
    view.SetResultTitleEnabled(false);
    if (!state.ShowChest) return ShowFirstReward();
    view.SetHighlightRewardUIEnabled(false);
    view.InitializePhotoStudioView();
    view.SetChestEnabled(true);
}

void RewardsPresenter::AddReward(const ResourceQuantity& reward) {
    if (reward.Quantity <= 0) return;
    auto resource = _resourceFacade.Get(reward.ResourceId);
    if (!resource.Blueprint->IconAssetPath.empty()) _rewards.emplace_back(std::move(resource), reward.Quantity);
}

void RewardsPresenter::Step() {
    if (_highlightedRewardIndex >= 0) return ShowNextReward();
    if (!_openChestCoroutine.running()) {
        _openChestCoroutine = _view->OpenChest([this] { ShowFirstReward(); });
    } else {
        _openChestCoroutine.Stop();
        ShowFirstReward();
    }
}

void RewardsPresenter::ShowFirstReward() {
    _view->SetChestEnabled(false);
    _view->SetHighlightRewardUIEnabled(true);
    ShowNextReward();
}

void RewardsPresenter::ShowNextReward() {
    _view->DestroyHighlightedReward();
    if (++_highlightedRewardIndex >= std::ssize(_rewards)) return EndHighlightRewardsSequence();
    const auto& [resource, amount] = _rewards[_highlightedRewardIndex];
    _view->HighlightReward(resource, amount);
    _view->SetCounterValue(int(_rewards.size()) - _highlightedRewardIndex - 1);
}

void RewardsPresenter::EndHighlightRewardsSequence() {
    _view->SetHighlightRewardUIEnabled(false);
    _view->SetHighlightedRewardButtonEnabled(false);
    _view->SetResultTitleEnabled(true);
    for (const auto& [resource, amount] : _rewards) {
        _view->AddItem(resource.Blueprint->IconAssetPath, amount, ResourceRarity::Rare); // one frame for all
        const auto goal = GetTokenGoal(_characterService, resource.Blueprint->Id);
        if (const auto news = DescribeReached(goal, resource.Amount()); !news.empty()) _view->SetNews(news);
    }
}

void RewardsPresenter::Dispose() {
    const auto isExperience = [](const Reward& reward) { return IsExperience(*reward.Resource.Blueprint); };
    _signalBus.Fire(OnRewardCloseSignal{std::ranges::any_of(_rewards, isExperience)});
}

} // namespace Korvane::Client
