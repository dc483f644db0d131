#pragma once
#include "engine/render/textures/Sprite.h"
#include <latch>

namespace Engine {

/// Its rasters are ready once it is released. Frames rasterize small ones themselves, and would wait for ever.
struct SlowSprite : Sprite {
    mutable std::latch released{1};
    SlowSprite() { layers.resize(1); }
    Raster Rasterize(const RasterSize& size) const override {
        released.wait();
        return Sprite::Rasterize(size);
    }
};

} // namespace Engine
