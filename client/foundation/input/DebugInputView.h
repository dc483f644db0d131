#pragma once
#include "engine/scene/SceneObject.h"
#include <map>

namespace Korvane::Client {
using namespace Engine;
class IInputHandler;

/// A debug view that marks every touch. An `EditorOnly` on the same object removes it from the app.
class DebugInputView : public Component {
public:
    void Construct(const IInputHandler& inputHandler) { _inputHandler = &inputHandler; }
    static bool IsDuplicate();
    BOOST_DESCRIBE_CLASS(DebugInputView, (Component), (), (), (touchMarkerTemplate, touchMarkerParent))

private:
    void Created() override;
    void Updated() override;
    const IInputHandler* _inputHandler = nullptr;
    Ref<SceneObject> touchMarkerTemplate, touchMarkerParent;
    std::map<int, Ref<SceneObject>> _currentMarkers; // by finger
};

} // namespace Korvane::Client
