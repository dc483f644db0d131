#pragma once
#include "engine/ui/Graphic.h"

namespace Engine {
class IDiContainerAdapter;
}

namespace Korvane::Client {
using namespace Engine;
class ResourceModel;

/// A material of the mastery dialog: how much the player has, over how much is needed.
class MasteryResourceCostView : public Component {
public:
    void Set(const ResourceModel& resource, std::int64_t requiredAmount) const;
    BOOST_DESCRIBE_CLASS(MasteryResourceCostView, (Component), (), (),
                         (_icon, _name, _amount, _insufficientResourcesColor))

private:
    Ref<Image> _icon;
    Ref<Label> _name, _amount;
    Color _insufficientResourcesColor;
};

class MasteryResourceCostViewFactory {
public:
    explicit MasteryResourceCostViewFactory(const IDiContainerAdapter& diContainerAdapter)
        : _diContainerAdapter(diContainerAdapter) {}
    /// Throws an ArgumentException unless the amount is positive and the resource has an icon.
    MasteryResourceCostView& Create(SceneObject& parent, const ResourceModel& resourceModel,
                                    std::int64_t requiredAmount) const;

private:
    const IDiContainerAdapter& _diContainerAdapter;
};

} // namespace Korvane::Client
