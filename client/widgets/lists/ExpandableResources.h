#pragma once
#include "client/widgets/resources/ResourceItem.h"
#include "engine/assets/Content.h"
#include "engine/math/Curve.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"

namespace Korvane::Model {
struct Resource;
}

namespace Korvane::Client {
class IGameObjectPoolService;

/// A row of resource icons that a button opens into a scrolling grid when there are more than fit.
class ExpandableResources : public Component {
public:
    static constexpr std::size_t MaxRewards = 5;

    void Construct(IGameObjectPoolService& pools) { _pools = &pools; }
    /// The callback is told whether the list opens or closes.
    void Initialize(std::function<void(bool)> onExpandCallback);

    /// Adds their icons.
    void SetResources(const std::vector<std::shared_ptr<const Model::Resource>>& resources);
    void AddRewards(const std::string& iconPath, const std::optional<std::string>& info);
    /// Removes all icons and closes the list at once.
    void ResetResources();
    void ResetResourcesState();
    void KillRewardTweens();
    BOOST_DESCRIBE_CLASS(ExpandableResources, (Component), (), (),
                         (_anchor, _anchorPositionY, _viewport, _viewportBackground, _useAlphaAnimation,
                          _viewportBackgroundAlpha, _animationDuration, _animationCurve, _rewardsScrollRect,
                          _rewardContainer, _resourceItemTemplate, _moreButton))

private:
    void SetExpanded(bool expanded);
    void StopScrolling();

    IGameObjectPoolService* _pools = nullptr;
    Ref<SceneObject> _anchor, _viewport, _rewardContainer; // the anchor moves, and the viewport grows by as much
    float _anchorPositionY = 0;                            // when expanded
    Ref<Image> _viewportBackground;
    bool _useAlphaAnimation = true;
    float _viewportBackgroundAlpha = 0.75f, _animationDuration = 0.4f;
    Curve _animationCurve;
    Ref<ScrollView> _rewardsScrollRect;
    Template<ResourceItem> _resourceItemTemplate;
    Ref<Button> _moreButton;

    float _initialRewardContainerPositionY = 0, _initialRewardContainerHeight = 0;
    bool _expanded = false;
    std::vector<Ref<ResourceItem>> _resources;
    std::function<void(bool)> _onExpandCallback;
};

} // namespace Korvane::Client
