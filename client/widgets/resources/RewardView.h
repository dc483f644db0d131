#pragma once
#include "engine/ui/Graphic.h"
#include "model/resources/Resource.h"

namespace Korvane::Client {
using namespace Engine;

/// One reward with its icon and quantity: `parts/Reward`. It needs no injection, so lists may copy it.
class RewardView : public Component {
public:
    void Set(const Model::ResourceQuantity& reward);
    BOOST_DESCRIBE_CLASS(RewardView, (Component), (), (), (_image, _amountText))

private:
    Ref<Image> _image;
    Ref<Label> _amountText;
};

} // namespace Korvane::Client
