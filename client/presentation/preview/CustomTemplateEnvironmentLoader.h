#pragma once
#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;

/// Names the environment that a preview scene shows.
class CustomTemplateEnvironmentLoader : public Component {
public:
    const Engine::Template<SceneObject>& Template() const { return _template; }
    BOOST_DESCRIBE_CLASS(CustomTemplateEnvironmentLoader, (Component), (), (), (_template))

private:
    Engine::Template<SceneObject> _template;
};

} // namespace Korvane::Client
