/*
 * Separates what a reward shows from how it is drawn. Initialize sends the state of the elements
 * to the view it is given, while OnClicked goes the other way and uses only the data kept here.
 * Each view therefore needs a presenter of its own: if two shared one, both would claim the reward
 * set last.
 */
#pragma once
#include "client/store/battlepass/tiers/BattlePassListItemData.h"

namespace Korvane::Client {

class BattlePassRewardClickedCommand;
class IResourceFacade;

struct IBattlePassRewardItemView {
    virtual ~IBattlePassRewardItemView() = default;
    virtual void Show(bool value) = 0;
    virtual void SetAmount(int rewardQuantity) = 0;
    virtual void SetIcon(const std::string& iconAssetPath) = 0;
    virtual void SetBackgroundActive(bool active) = 0;
    virtual void SetBackground(bool premium, bool hasBeenClaimed) = 0;
    virtual void SetLockedIndicatorActive(bool active) = 0;
    virtual void SetClaimIndicatorActive(bool active) = 0;
    virtual void SetClaimed(bool active) = 0;
    virtual void SetButtonInteractable(bool interactable) = 0;
};

class BattlePassRewardItemPresenter {
public:
    BattlePassRewardItemPresenter(IResourceFacade& resourceFacade, BattlePassRewardClickedCommand& clickedCommand)
        : _resourceFacade(resourceFacade), _clickedCommand(clickedCommand) {}

    /// Sets every element, so it may be called again for a view whose reward has changed.
    void Initialize(IBattlePassRewardItemView& view, const BattlePassRewardData& data);
    void OnClicked() const;

private:
    IResourceFacade& _resourceFacade;
    BattlePassRewardClickedCommand& _clickedCommand;
    // Until Initialize has run, this names the free reward of the first tier.
    BattlePassRewardData _data;
};

} // namespace Korvane::Client
