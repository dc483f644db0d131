#include "client/widgets/lists/ExpandableResources.h"
#include "client/foundation/objects/GameObjectPoolService.h"
#include "client/services/resources/ResourceAssets.h"
#include "engine/animation/tween/Tween.h"
#include "model/resources/Resource.h"

namespace Korvane::Client {

void ExpandableResources::Initialize(std::function<void(bool)> onExpandCallback) {
    _pools->AddPool(*_resourceItemTemplate, _resourceItemTemplate->object().name);
    Listen(_moreButton->Clicked, [this] { SetExpanded(!_expanded); });
    _rewardsScrollRect->SetEnabled(false);
    _initialRewardContainerPositionY = _anchor->position.y;
    _initialRewardContainerHeight = _viewport->size.y;
    _onExpandCallback = std::move(onExpandCallback);
}

void ExpandableResources::SetResources(const std::vector<std::shared_ptr<const Model::Resource>>& resources) {
    for (const auto& resource : resources) AddRewards(resource->IconAssetPath, {});
    _moreButton->object().SetActive(resources.size() > MaxRewards);
}

void ExpandableResources::AddRewards(const std::string& iconPath, const std::optional<std::string>& info) {
    _resources.push_back(_pools->GetObject<ResourceItem>(_resourceItemTemplate->object().name, _rewardContainer));
    _resources.back()->Set(LoadResourceIcon(iconPath), info);
}

void ExpandableResources::SetExpanded(bool expanded) {
    _expanded = expanded;
    KillRewardTweens();
    const float y = expanded ? _anchorPositionY : _initialRewardContainerPositionY;
    const float height = _initialRewardContainerHeight + std::abs(y - _initialRewardContainerPositionY);
    Tween::To(*_anchor, SubField{&Transform::position, &vec3::y}, y, _animationDuration, {.ease = _animationCurve});
    Tween::To(*_viewport, SubField{&Transform::size, &vec2::y}, height, _animationDuration, {.ease = _animationCurve});
    if (_useAlphaAnimation)
        Tween::To(*_viewportBackground, SubField{&Graphic::color, &Color::a}, expanded ? _viewportBackgroundAlpha : 0,
                  _animationDuration);

    auto& list = *_rewardsScrollRect;
    if (expanded)
        list.SetEnabled(true);
    else
        Tween::Number(list, list.positionY(), 1, _animationDuration, [&list](float at) { list.SetPositionY(at); },
                      {.completed = {*this, [this] { StopScrolling(); }}});
    if (_onExpandCallback) _onExpandCallback(expanded);
}

void ExpandableResources::StopScrolling() {
    _rewardsScrollRect->SetEnabled(false);
    _rewardsScrollRect->SetPositionY(1);
}

void ExpandableResources::KillRewardTweens() {
    KillTweens(*_anchor);
    KillTweens(*_viewport);
    KillTweens(*_viewportBackground);
    KillTweens(*_rewardsScrollRect);
}

void ExpandableResources::ResetResources() {
    ResetResourcesState();
    ReturnAllPoolables(std::exchange(_resources, {}));
}

void ExpandableResources::ResetResourcesState() {
    KillRewardTweens();
    _expanded = false;
    _viewportBackground->color.a = 0;
    _anchor->position.y = _initialRewardContainerPositionY;
    _viewport->size.y = _initialRewardContainerHeight;
    StopScrolling();
}

} // namespace Korvane::Client
