#pragma once
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {
using namespace Engine;

/// A stall of the shop. Derived classes fill themselves; the others get their tiles from the screen.
class ShopCategoryView : public Component {
public:
    /// Called once, while the screen loads, if the category starts enabled.
    virtual void Initialize() {}
    void Show(bool value) { object().SetActive(value); }
    /// Widens the stall if its tiles need more room. The layout must be current.
    void FitToContent() { object().size.x = std::max(object().size.x, ContentRoot->rect().size.x + _contentMargin); }

    Ref<SceneObject> ContentRoot; // the parent of the tiles
    BOOST_DESCRIBE_CLASS(ShopCategoryView, (Component), (ContentRoot), (), (_contentMargin))

private:
    float _contentMargin = 0; // of both sides together
};

} // namespace Korvane::Client
