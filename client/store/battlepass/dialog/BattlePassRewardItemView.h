#pragma once
#include "client/store/battlepass/dialog/BattlePassListItemData.h"
#include "engine/animation/timeline/TimelinePlayer.h"
#include "engine/ui/Button.h"
#include "engine/ui/Graphic.h"

namespace Korvane::Client {
using namespace Engine;

class BattlePassRewardClickedCommand;
class IResourceFacade;

/// A reward of the pass: locked, claimable or claimed. It is hidden for a tier without that reward.
class BattlePassRewardItemView : public Component {
public:
    static constexpr const char* ResourcePath = "BattlePass/BattlePassRewardItem";

    void Construct(IResourceFacade& resourceFacade, BattlePassRewardClickedCommand& clickedCommand);
    /// Call it again whenever the state changes.
    void SetUp(const BattlePassRewardData& data);
    BOOST_DESCRIBE_CLASS(BattlePassRewardItemView, (Component), (), (),
                         (_lockedIndicator, _rewardIcon, _background, _amount, _button, _claimIndicator,
                          _claimAnimation, _checkmark, _freeBackground, _premiumBackground, _unreachedTint))

private:
    IResourceFacade* _resourceFacade = nullptr;
    BattlePassRewardClickedCommand* _clickedCommand = nullptr;
    Ref<SceneObject> _lockedIndicator, _claimIndicator, _checkmark;
    Ref<TimelinePlayer> _claimAnimation;
    Ref<Image> _rewardIcon, _background;
    Ref<Label> _amount;
    Ref<Button> _button;
    std::shared_ptr<const Sprite> _freeBackground, _premiumBackground;
    Color _unreachedTint;
    Subscription _clicked;
};

} // namespace Korvane::Client
