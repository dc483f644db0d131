#pragma once
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {
using namespace Engine;

/// On a screen or dialog with a panel that opens within it: while that is shown, the back key clicks the panel's button
/// and leaves the screen open.
class BackKeyClosesPanel : public Component {
public:
    /// False when the panel isn't shown.
    bool TryClose() const {
        if (!_panel->active()) return false;
        _button->Click();
        return true;
    }
    BOOST_DESCRIBE_CLASS(BackKeyClosesPanel, (Component), (), (), (_panel, _button))

private:
    Ref<SceneObject> _panel;
    Ref<Button> _button;
};

} // namespace Korvane::Client
