#pragma once
#include "engine/ui/Graphic.h"
#include "model/resources/Resource.h"

namespace Korvane::Client {
using namespace Engine;
class IResourceFacade;

/// A reward that pops up face down and turns over.
class BannerRewardItem : public Component {
public:
    void Construct(IResourceFacade& resources) { _resources = &resources; }
    void SetReward(const Model::ResourceQuantity& reward);
    void PlayAppearance(float delay);
    void Hide() { _item->SetActive(false); }
    /// Stops its animation and turns it face down.
    void ResetAnimation();
    BOOST_DESCRIBE_CLASS(BannerRewardItem, (Component), (PlayAppearance, Hide, ResetAnimation), (),
                         (_item, _resource, _text, _effect))

private:
    void Created() override { ResetAnimation(); }
    void TurnOver();

    IResourceFacade* _resources = nullptr;
    Ref<SceneObject> _item, _effect;
    Ref<Image> _resource;
    Ref<Label> _text;
};

} // namespace Korvane::Client
