#pragma once
#include "engine/render/renderers/Mesh.h"

namespace Korvane::Tools {
using namespace Engine;

/// Gives its object's `MeshRenderer` a flat ring or disc in the horizontal plane. The u of its texture coordinates
/// runs from the inner edge to the outer one.
class ProceduralDiscMesh : public Component {
public:
    /// Makes a new mesh: a ring of the authored radius.
    void Generate();
    /// Reshapes it into a ring of this outer radius or, if `full`, a disc.
    void SetVertices(float radius, bool full);
    BOOST_DESCRIBE_CLASS(ProceduralDiscMesh, (Component), (), (), (_outerRadius, _width, _segments))

protected:
    void Created() override { Generate(); }

private:
    void SetTriangles() const;
    /// `degree` counts segments.
    vec3 ArcPos(int degree, float radius) const;

    float _outerRadius = 1, _width = 0.1f;
    int _segments = 48;
    std::shared_ptr<Mesh> _mesh;
};

/// The disc under a slot. Its object also needs a collider and a `PointerTarget`.
class TestRoomDisc : public ProceduralDiscMesh {
public:
    Event<> OnClicked; // on the press
    void SetSelected(bool selected) const;
    BOOST_DESCRIBE_CLASS(TestRoomDisc, (ProceduralDiscMesh), (), (), (_selectedMaterial, _unselectedMaterial))

private:
    void Created() override;

    std::shared_ptr<Material> _selectedMaterial, _unselectedMaterial;
    Ref<MeshRenderer> _renderer;
};

} // namespace Korvane::Tools
