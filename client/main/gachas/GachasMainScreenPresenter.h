#pragma once
#include "client/heroes/rewards/GachaResultLootPresenter.h"

namespace Korvane::Client {

class GachaProductClickedCommand;

struct IGachasMainScreen {
    virtual ~IGachasMainScreen() = default;
    /// Hides the row when there are none.
    virtual void SetTokensWon(const std::optional<GachaReward>& tokens) = 0;
};

/// Reports the hero tokens of each draw once the player has seen its rewards. The view owns it.
class GachasMainScreenPresenter {
public:
    GachasMainScreenPresenter(GachaProductClickedCommand& clickedCommand, IResourceFacade& resourceFacade)
        : _clickedCommand(clickedCommand), _resourceFacade(resourceFacade) {}
    void Initialize(IGachasMainScreen& view);

private:
    std::optional<GachaReward> FindTokens(const std::vector<Model::ResourceQuantity>& rewards) const;

    GachaProductClickedCommand& _clickedCommand;
    IResourceFacade& _resourceFacade;
    Subscription _rewardsSeen;
};

} // namespace Korvane::Client
