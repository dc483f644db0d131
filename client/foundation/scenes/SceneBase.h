#pragma once
#include "engine/scene/Component.h"

namespace Korvane::Client {
using namespace Engine;

/// What a scene is loaded with. Each kind of scene derives its own.
struct SceneContext {
    virtual ~SceneContext() = default;
};

/// Runs a scene. It stands on one object of the scene's template.
class SceneBase : public Component {
public:
    /// When the scene stands. What it starts and awaits ends with the scene.
    virtual Routine Initialize(std::shared_ptr<SceneContext> context) = 0;
    /// Before the next scene loads. Then its object is switched off.
    virtual void Terminate() {}
    BOOST_DESCRIBE_CLASS(SceneBase, (Component), (), (), ())
};

/// For a scene with a context of its own. It gets none when the scene was loaded without one or with another type.
template <std::derived_from<SceneContext> TContext> class SceneBaseOf : public SceneBase {
public:
    Routine Initialize(std::shared_ptr<SceneContext> context) final {
        return Initialize(std::dynamic_pointer_cast<TContext>(std::move(context)));
    }
    virtual Routine Initialize(std::shared_ptr<TContext>) { co_return; }
    BOOST_DESCRIBE_CLASS(SceneBaseOf, (SceneBase), (), (), ())
};

} // namespace Korvane::Client
