#pragma once
#include "client/foundation/ui/UiBase.h"
#include "engine/ui/Graphic.h"

namespace Korvane::Client {

/// Turns as long as something takes time: `const UiBaseDisplay waiting(UiId::SpinnerOverlay);`
class SpinnerOverlay : public UiBase {
public:
    BOOST_DESCRIBE_CLASS(SpinnerOverlay, (UiBase), (), (), (_icon, _spinnerFullCircleDuration))

protected:
    void Created() override;

private:
    Ref<SceneObject> _icon;
    float _spinnerFullCircleDuration = 3;
};

/// The same for longer waits: it also gives a piece of advice.
class SpinnerOverlayWithTips : public SpinnerOverlay {
public:
    BOOST_DESCRIBE_CLASS(SpinnerOverlayWithTips, (SpinnerOverlay), (), (), (_tipText, _tips))

private:
    void Created() override;
    Ref<Label> _tipText;
    std::vector<std::string> _tips;
};

} // namespace Korvane::Client
