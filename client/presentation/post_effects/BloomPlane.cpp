/*
 * Builds a unit square out of separate quads and poses it before a camera. The square's origin is
 * its lower left corner, so the pose is that corner of the view, with the view's width and height
 * there as the scale.
 */
#include "client/presentation/post_effects/BloomPlane.h"
#include "engine/render/renderers/Mesh.h"
#include <glm/geometric.hpp>

namespace Korvane::Client::BloomPlane {

static void AddQuad(Mesh& mesh, vec2 center, vec2 size) {
    // The index of this quad's first vertex. The two triangles share the diagonal from lower left,
    // `n + 1`, to upper right, `n + 2`.
    const int n = mesh.vertices.size();
    for (const vec2 corner : {vec2(-1, 1), vec2(-1, -1), vec2(1, 1), vec2(1, -1)}) {
        const vec2 position = center + corner * size / 2.f;
        mesh.vertices.emplace_back(position, 0);
        mesh.uvs.push_back(position);
        mesh.uvs2.push_back(center);
    }
    mesh.triangles.insert(mesh.triangles.end(), {n, n + 2, n + 1, n + 1, n + 2, n + 3});
}

std::shared_ptr<Mesh> Create(glm::ivec2 quads) {
    quads = glm::max(quads, 1);
    // For 4 by 2 quads this is (0.25, 0.5), and the first centre lies at (0.125, 0.25).
    const vec2 size = 1.f / vec2(quads);
    auto mesh = std::make_shared<Mesh>();
    for (int x = 0; x < quads.x; ++x)
        for (int y = 0; y < quads.y; ++y) AddQuad(*mesh, (vec2(x, y) + 0.5f) * size, size);
    return mesh;
}

void UpdateScale(SceneObject& plane, const Camera& camera, float offset) {
    const auto corner = [&](vec2 viewport) {
        return camera.ScreenToWorld(vec3(viewport * camera.pixelSize(), camera.lens.nearPlane + offset));
    };
    const vec3 lowerLeft = corner({0, 0}), upperLeft = corner({0, 1}), upperRight = corner({1, 1});
    plane.SetWorldPose({lowerLeft,
                        camera.object().WorldRotation(),
                        {glm::distance(upperLeft, upperRight), glm::distance(lowerLeft, upperLeft), 1}});
}

} // namespace Korvane::Client::BloomPlane
