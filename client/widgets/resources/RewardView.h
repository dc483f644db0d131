/*
 * Declares a view that shows the last reward passed to it and subscribes to nothing, so a changed
 * quantity needs another Set.
 */
#pragma once
#include "engine/ui/Graphic.h"
#include "model/resources/Resource.h"

namespace Korvane::Client {
using namespace Engine;
class IResourceFacade;

/// One reward with its icon and quantity: `parts/Reward`.
class RewardView : public Component {
public:
    void Construct(IResourceFacade& resources) { _resources = &resources; }
    void Set(const Model::ResourceQuantity& reward);
    BOOST_DESCRIBE_CLASS(RewardView, (Component), (), (), (_image, _amountText))

private:
    // Not owned, and dereferenced by Set.
    IResourceFacade* _resources = nullptr;
    Ref<Image> _image;
    Ref<Label> _amountText;
};

} // namespace Korvane::Client
