#pragma once
#include "engine/render/textures/Texture.h"

namespace Engine {

class TextureCache;

/// Chooses the raster that a graphic is drawn with in each frame. While the graphic is being resized its old raster is
/// stretched, unless the cache has a better one. A new one is made in the background once the size has settled, or
/// sooner if the old one looks blurred, and is taken when it is ready.
class RasterState {
public:
    /// `unscaled` is the size that suits the graphic at a scale of 1, and `wanted` the one that suits it now. If
    /// several cameras draw it in a frame, the largest size counts.
    const RasterSize& Choose(TextureCache& cache, const std::shared_ptr<const Texture>& texture,
                             const RasterSize& unscaled, const RasterSize& wanted);
    /// Whether the raster is plainly too small, and stands in for one that is not ready yet.
    bool isCoarse() const { return _current.pixels.x * 2 < _next.pixels.x; }

private:
    void Start(TextureCache& cache, const std::shared_ptr<const Texture>& texture, const RasterSize& size);
    void Advance(TextureCache& cache, const std::shared_ptr<const Texture>& texture);

    /// A size, and for how many frames the wanted one has matched it.
    struct Streak {
        RasterSize size;
        int frames = 0;
    };
    std::weak_ptr<const Texture> _texture;
    RasterSize _current;
    RasterSize _next;   // being rasterized, unless it is the current one
    RasterSize _wanted; // in `_frame`
    int _frame = 0;
    Streak _equal, _similar;
};

/// Rounds to logarithmic steps, so that a moving camera does not ask for a new raster in every frame.
float QuantizeScale(float value);

} // namespace Engine
