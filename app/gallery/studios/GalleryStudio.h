#pragma once
#include "client/presentation/studio/PhotoStudioType.h"
#include "engine/scene/SceneObject.h"

namespace Korvane {
using namespace Engine;

/// Fills the studio picture on its object, as a screen would.
class GalleryStudio : public Component {
public:
    Client::PhotoStudioType studio = Client::PhotoStudioType::Hero;
    std::vector<std::string> models; // asset ids, one for each anchor
    BOOST_DESCRIBE_CLASS(GalleryStudio, (Component), (studio, models), (), ())

private:
    void Started() override;
    void ShowCharacters() const;
    void ShowChest() const;
    Task<> ShowTome();
};

} // namespace Korvane
