#include "client/heroes/rewards/items/HighlightedRewardItemPresenter.h"
#include "client/heroes/rewards/items/HighlightedRewardItemView.h"
#include "client/services/resources/ResourceAssets.h"
#include "client/services/roster/TokenGoal.h"

namespace Korvane::Client {

void HighlightedRewardItemPresenter::Setup() const {
    if (_countUp.Duration < 0) throw ArgumentException("CountUp duration can not be negative.");
    const auto& resource = *_info.ResourcesModel.Blueprint;
    const auto icon = LoadResourceIcon(resource.IconAssetPath);
    _view.SetTitle(resource.Name);
    _view.SetIcon(icon);
    _view.SetSmallIcon(icon);
    _view.SetAmount(_info.Amount);
    _view.SetPreviousAmount(CalculatePreviousAmount());
    _view.SetRarityFrame(resource.Rarity);
    SetupCountUpSequence();
    SetupTokenGoal();
}

std::int64_t HighlightedRewardItemPresenter::CalculatePreviousAmount() const {
    return std::max<std::int64_t>(_info.ResourcesModel.Amount() - _info.Amount, 0);
}

void HighlightedRewardItemPresenter::SetupCountUpSequence() const {
    const auto [delay, duration, steps] = _countUp;
    for (int step = 1; step <= steps; ++step) // in whole numbers, so that the last step is exact
        _view.SetUpCountUpCoroutine(duration / steps * step + delay,
                                    CalculatePreviousAmount() + std::int64_t(_info.Amount) * step / steps);
}

void HighlightedRewardItemPresenter::SetupTokenGoal() const {
    const auto goal = GetTokenGoal(_characters, _info.ResourcesModel.Blueprint->Id);
    const auto news = DescribeReached(goal, _info.ResourcesModel.Amount());
    if (!news.empty()) _view.SetGoalReached(news);
}

} // namespace Korvane::Client
