/*
 * Waits for the rewards of a draw to be seen and passes the hero tokens among them to the screen.
 */
#include "client/main/gachas/GachasMainScreenPresenter.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/store/gacha/GachaProductClickedCommand.h"

namespace Korvane::Client {

void GachasMainScreenPresenter::Initialize(IGachasMainScreen& view) {
    // The callback captures this presenter and the view, so both must outlive the subscription.
    _rewardsSeen = _clickedCommand.RewardsSeen.Subscribe(
        [this, &view](const auto& rewards) { view.SetTokensWon(FindTokens(rewards)); });
}

std::optional<GachaReward> GachasMainScreenPresenter::FindTokens(const std::vector<ResourceQuantity>& rewards) const {
    // The first hero token ends the search: with 10 and then 5 tokens in the rewards, 10 are
    // reported.
    for (const auto& [id, quantity] : rewards)
        if (const auto resource = _resourceFacade.Get(id).Blueprint; IsHeroToken(*resource))
            return GachaReward{quantity, resource};
    return std::nullopt;
}

} // namespace Korvane::Client
