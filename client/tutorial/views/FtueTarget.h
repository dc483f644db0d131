#pragma once
#include "client/services/tutorial/FtueSteps.h"
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;

/// An object at which a view of the tutorial points. Views measure it every frame, so that they follow it.
class FtueTarget {
public:
    FtueTarget() = default;
    /// `offset` is in fractions of the screen.
    FtueTarget(SceneObject& object, vec2 offset);
    /// The object tagged `ObjectTag`. If there is none, throws an InvalidOperationException that names the `user`.
    static FtueTarget Find(const FtueStepBehaviour& behaviour, const std::string& user);
    /// Whether `ObjectToMoveTag` names another object than `ObjectTag`.
    static bool HasSecondObject(const FtueStepBehaviour& behaviour);

    const Ref<SceneObject>& object() const { return _object; }
    /// Where it is, in the view's own space. An object that is gone, or a card that is being moved, counts as where it
    /// last was.
    Rect RectIn(const SceneObject& view);

private:
    void Measure();

    Ref<SceneObject> _object;
    vec2 _offset{0};
    Rect _viewportRect; // in fractions of the screen
};

} // namespace Korvane::Client
