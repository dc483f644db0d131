#pragma once
#include "client/presentation/spline/SplineCreator.h"

namespace Engine {
struct Mesh;
class MeshRenderer;
} // namespace Engine

namespace Korvane {
using namespace Engine;

/// Edits one road and reveals another, again and again, and builds a fence.
class GalleryRoads : public Component {
public:
    BOOST_DESCRIBE_CLASS(GalleryRoads, (Component), (), (),
                         (_edited, _revealed, _followed, _fence, _fencePanel, _fenceLine))

private:
    void Started() override;
    void Updated() override { _followed->Spline.DetectTransformDirty(); }
    Routine Edit();
    Routine Reveal();

    Ref<Client::SplineCreator> _edited, _revealed, _followed; // the last one's end is animated
    Ref<MeshRenderer> _fence;
    std::shared_ptr<const Mesh> _fencePanel;
    std::vector<vec3> _fenceLine;
};

} // namespace Korvane
