#pragma once
#include "engine/render/Texture.h"
#include <functional>
#include <future>
#include <list>
#include <memory>
#include <unordered_map>

namespace Engine {

/// An image drawn once for one place, which from then on is only copied.
struct Picture {
    Seen seen;
    std::future<Baked> baking; // until it is first needed
    Baked baked;
    int lastUsed = 0;
    /// Without its border.
    vec2 size() const { return vec2(baked.bitmap.width, baked.bitmap.height) - 2.f * baked.border; }
};

/// Everything that has been drawn. Workers draw what is asked for, from that moment on.
class Pictures {
public:
    /// Stays where it is to the end of the frame.
    Picture& For(const std::shared_ptr<const Texture>& texture, const Seen& seen);
    static bool Ready(const Picture& picture);
    /// Waits for the worker when it has to. False: it could not be drawn.
    static bool Finish(Picture& picture);
    /// What a camera draws on.
    Bitmap& LayerOf(const std::shared_ptr<const Texture>& texture);
    /// Once a frame: drops what has not been seen for a while.
    void Sweep();

private:
    struct Known {
        std::shared_ptr<const Texture> texture;
        int version = 0;
        std::list<Picture> pictures; // one for each place
    };
    std::unordered_map<const Texture*, Known> _known;
    int _frame = 0;
};

} // namespace Engine
