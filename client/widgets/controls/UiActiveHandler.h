#pragma once
#include "engine/ui/Graphic.h"

namespace Korvane::Client {
using namespace Engine;

/// Makes a control look usable or not. The control still takes its taps.
class UiActiveHandler : public Component {
public:
    virtual void SetActive(bool value) = 0;
    BOOST_DESCRIBE_CLASS(UiActiveHandler, (Component), (), (), ())
};

class OverlayUiActiveHandler : public UiActiveHandler {
public:
    void SetActive(bool value) override;
    BOOST_DESCRIBE_CLASS(OverlayUiActiveHandler, (UiActiveHandler), (), (), (_inactiveOverlay))

private:
    Ref<SceneObject> _inactiveOverlay;
};

class TintingUiActiveHandler : public UiActiveHandler {
public:
    void SetActive(bool value) override;
    BOOST_DESCRIBE_CLASS(TintingUiActiveHandler, (UiActiveHandler), (), (), (_graphics, _inactiveColor, _inactiveGrey))

private:
    std::vector<Ref<Graphic>> _graphics;
    Color _inactiveColor{0.5f, 0.5f, 0.5f, 1};
    float _inactiveGrey = 0;           // desaturation
    std::vector<Color> _defaultColors; // of the graphics, as first seen
};

} // namespace Korvane::Client
