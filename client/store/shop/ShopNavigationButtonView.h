#pragma once
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {
using namespace Engine;

/// A button of the shop's navigation bar. The active one rises and shows its title.
class ShopNavigationButtonView : public Component {
public:
    Event<>& Clicked() const { return _button->Clicked; }
    void SetActive(bool value);
    void StopTweens(bool complete);
    void Show(bool value) { object().SetActive(value); }
    BOOST_DESCRIBE_CLASS(ShopNavigationButtonView, (Component), (), (),
                         (_activatedYOffset, _transitionDuration, _title, _button, _buttonTransform,
                          _navigationIndicatorTransform))

private:
    float _activatedYOffset = 25, _transitionDuration = 0.2f;
    Ref<Button> _button;
    Ref<SceneObject> _title, _buttonTransform, _navigationIndicatorTransform; // authored in the inactive state
    bool _isActive = false;
};

} // namespace Korvane::Client
