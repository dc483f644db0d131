/*
 * Separates a view's set-up from the component that triggers it: the controller calls Initialize
 * from its own Started, so `_view` must be set by then.
 */
#pragma once
#include "engine/scene/Component.h"

namespace Korvane::Client {
using namespace Engine;

class ViewBase : public Component {
public:
    virtual void Initialize() {}
    BOOST_DESCRIBE_CLASS(ViewBase, (Component), (), (), ())
};

/// Initialises its view when it starts.
template <std::derived_from<ViewBase> TView> class ViewControllerBase : public Component {
protected:
    // A subclass that overrides this without calling it has to initialise the view itself.
    void Started() override { _view->Initialize(); }
    Ref<TView> _view;
    BOOST_DESCRIBE_CLASS(ViewControllerBase, (Component), (), (_view), ())
};

} // namespace Korvane::Client
