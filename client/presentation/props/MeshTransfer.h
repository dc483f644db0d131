#pragma once
#include "engine/render/renderers/Mesh.h"

namespace Korvane::Client {
using namespace Engine;

/// Copies the current pose of one mesh to others in every frame. They keep their own triangles and materials.
class MeshTransfer : public Component {
    void Started() override;
    void Updated() override;

    std::vector<Ref<MeshRenderer>> to;
    Ref<MeshRenderer> from;
    std::vector<std::shared_ptr<Mesh>> _meshes; // the receivers' own copies
    BOOST_DESCRIBE_CLASS(MeshTransfer, (Component), (), (), (to, from))
};

} // namespace Korvane::Client
