#pragma once
#include "engine/ui/Graphic.h"

namespace Korvane::Client {
using namespace Engine;

/// Stands in a list and tells the level that is needed for everything after it.
class AbilityGateView : public Component {
public:
    /// Shows it at that position among its siblings.
    void Set(int level, std::size_t siblingIndex);
    BOOST_DESCRIBE_CLASS(AbilityGateView, (Component), (), (), (_requireText, _requireFormat))

private:
    Ref<Label> _requireText;
    std::string _requireFormat; // {0} is the level
};

} // namespace Korvane::Client
