#pragma once
#include "engine/scene/SceneObject.h"
#include <map>

namespace Korvane::Client {
using namespace Engine;
class IInputHandler;

/// A debug view that marks every touch. It removes itself when it is created, unless its template says otherwise.
class DebugInputView : public Component {
public:
    void Construct(const IInputHandler& inputHandler) { _inputHandler = &inputHandler; }
    static bool IsDuplicate();
    BOOST_DESCRIBE_CLASS(DebugInputView, (Component), (), (), (touchMarkerTemplate, touchMarkerParent, _destroyOnLoad))

private:
    void Created() override;
    void Updated() override;
    const IInputHandler* _inputHandler = nullptr;
    Ref<SceneObject> touchMarkerTemplate, touchMarkerParent;
    bool _destroyOnLoad = true;
    std::map<int, Ref<SceneObject>> _currentMarkers; // by finger
};

} // namespace Korvane::Client
