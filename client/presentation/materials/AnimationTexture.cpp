#include "client/presentation/materials/AnimationTexture.h"
#include "common/json/Json.h"

namespace Korvane::Client {

void AnimationTexture::Loaded() {
    if (poses.empty() || poses[0].empty()) throw ContentError("an animation texture needs a pose with a vertex");
    Texture pixels(poses[0].size(), poses.size());
    for (int row = 0; row < pixels.height(); ++row) {
        if (poses[row].size() != poses[0].size()) throw ContentError("all poses need the same number of vertices");
        for (int column = 0; column < pixels.width(); ++column) {
            const vec2 position = poses[row][column];
            if (std::abs(position.x) > Range || std::abs(position.y) > Range)
                throw ContentError("a vertex of a pose is out of range");
            const vec2 encoded = position / (2 * Range) + 0.5f;
            pixels.SetPixel(column, row, {encoded.x, encoded.y, 0});
        }
    }
    pixels.name = name;
    Texture::operator=(std::move(pixels));
}

} // namespace Korvane::Client
