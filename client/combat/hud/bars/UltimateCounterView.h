#pragma once
#include "engine/scene/SceneObject.h"

namespace Engine {
class Toggle;
}

namespace Korvane::Client {
using namespace Engine;

/// The row of dots that fills as a hero's ultimate charges.
class UltimateCounterView : public Component {
public:
    /// New dots light up one after another; lost ones go out at once.
    void SetUltimate(int currentUltimate) const;
    /// Makes room for the bar's footer, and takes it back.
    void MoveDown() { MoveTo(_moveDownPositionY); }
    void MoveUp() { MoveTo(_positionY); }
    /// An authoring aid: shows `_charge`.
    void Test() { SetUltimate(_charge); }

    BOOST_DESCRIBE_CLASS(UltimateCounterView, (Component), (Test), (),
                         (_points, _moveDownPositionY, _moveDownDuration, _dotScaleAnimation,
                          _dotScaleAnimationDuration, _delayBetweenDots, _lastDotAnimationDuration, _charge))

private:
    void Created() override;
    void MoveTo(float y);

    std::vector<Ref<Toggle>> _points;
    float _moveDownPositionY = 0, _moveDownDuration = 0.1f;
    float _dotScaleAnimation = 1.2f, _dotScaleAnimationDuration = 0.5f;
    float _delayBetweenDots = 0.05f, _lastDotAnimationDuration = 0.2f;
    int _charge = 0;
    float _positionY = 0; // as authored
};

} // namespace Korvane::Client
