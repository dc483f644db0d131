#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;

/// A backdrop whose children are named after the islands that they show.
class LandscapeView : public Component {
public:
    void Show(const std::string& islandId) const {
        for (auto& landscape : object().children()) landscape.SetActive(landscape.name == islandId);
    }
    BOOST_DESCRIBE_CLASS(LandscapeView, (Component), (), (), ())
};

} // namespace Korvane::Client
