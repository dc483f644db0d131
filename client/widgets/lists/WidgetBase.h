#pragma once
#include "engine/scene/Component.h"

namespace Korvane::Client {
using namespace Engine;

class WidgetBase : public Component {
    BOOST_DESCRIBE_CLASS(WidgetBase, (Component), (), (), ())
};

/// A widget that shows one item of data. A list reuses it for other items.
template <class TContext> class WidgetBaseOf : public WidgetBase {
public:
    virtual void SetContext(const TContext& context) = 0;
    BOOST_DESCRIBE_CLASS(WidgetBaseOf, (WidgetBase), (), (), ())
};

} // namespace Korvane::Client
