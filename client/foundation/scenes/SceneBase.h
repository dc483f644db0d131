#pragma once
#include "engine/scene/Component.h"

namespace Korvane::Client {
using namespace Engine;

/// The arguments of a scene load. Each kind of scene derives its own.
struct SceneContext {
    virtual ~SceneContext() = default;
};

/// A scene's controller: a component on one object of the scene's template.
class SceneBase : public Component {
public:
    /// Called once the scene is loaded. What it starts or awaits ends with the scene.
    virtual Routine Initialize(std::shared_ptr<SceneContext> context) = 0;
    /// Called before the next scene loads; its object is deactivated afterwards.
    virtual void Terminate() {}
    BOOST_DESCRIBE_CLASS(SceneBase, (Component), (), (), ())
};

/// For a scene with its own context type. The context is null if the scene was loaded without one or with another type.
template <std::derived_from<SceneContext> TContext> class SceneBaseOf : public SceneBase {
public:
    Routine Initialize(std::shared_ptr<SceneContext> context) final {
        return Initialize(std::dynamic_pointer_cast<TContext>(std::move(context)));
    }
    virtual Routine Initialize(std::shared_ptr<TContext>) { co_return; }
    BOOST_DESCRIBE_CLASS(SceneBaseOf, (SceneBase), (), (), ())
};

} // namespace Korvane::Client
