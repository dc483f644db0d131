#pragma once
#include "client/foundation/screens/UiBase.h"
#include "engine/ui/Graphic.h"

namespace Korvane::Client {

/// A busy indicator: `const UiBaseDisplay waiting(UiId::SpinnerOverlay);`
class SpinnerOverlay : public UiBase {
public:
    BOOST_DESCRIBE_CLASS(SpinnerOverlay, (UiBase), (), (), (_icon, _spinnerFullCircleDuration))

protected:
    void Created() override;

private:
    Ref<SceneObject> _icon;
    float _spinnerFullCircleDuration = 3;
};

/// Awaits a task behind `UiId::ShortSpinnerOverlay`, which takes all input. A task that has ended shows none.
Task<> AwaitBehindSpinner(Task<> task);

/// A busy indicator for longer waits, which also shows a random tip.
class SpinnerOverlayWithTips : public SpinnerOverlay {
public:
    /// Chooses a tip at random. Within a second it is the same one, so that it can be read when one spinner follows
    /// another.
    void SetTipsText();
    BOOST_DESCRIBE_CLASS(SpinnerOverlayWithTips, (SpinnerOverlay), (), (), (_tipText, _tips))

private:
    void Created() override;
    Ref<Label> _tipText;
    std::vector<std::string> _tips;
};

} // namespace Korvane::Client
