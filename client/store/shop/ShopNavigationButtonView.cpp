/*
 * Animates a navigation button between its active and inactive looks.
 */
#include "client/store/shop/ShopNavigationButtonView.h"
#include "engine/animation/tween/Tween.h"

namespace Korvane::Client {

void ShopNavigationButtonView::SetActive(bool value) {
    // `UpdateNavigationBar` calls this each time the shop scrolls; without this return the tweens
    // would restart each time and hardly advance.
    if (std::exchange(_isActive, value) == value) return;
    // Ends the opposite transition, which would otherwise pull at the same properties.
    StopTweens(false);
    Tween::To(*_buttonTransform, SubField{&Transform::position, &vec3::y}, value ? _activatedYOffset : 0.f,
              _transitionDuration);
    Tween::To(*_navigationIndicatorTransform, &Transform::scale, vec3(value ? 1 : 0), _transitionDuration);
    _title->SetActive(value);
}

void ShopNavigationButtonView::StopTweens(bool complete) {
    KillTweens(*_buttonTransform, complete);
    KillTweens(*_navigationIndicatorTransform, complete);
}

} // namespace Korvane::Client
