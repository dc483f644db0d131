#pragma once
#include "engine/render/Atlas.h"
#include "engine/render/Texture.h"
#include <future>
#include <list>
#include <memory>
#include <unordered_map>

namespace Engine {

/// An image drawn once for one place, which from then on is only copied.
struct Picture {
    Seen seen;
    std::future<Baked> baking; // until it is first needed
    vec2 size{0};              // in pixels, without the border
    int border = 0;
    SheetPart part;
    int lastUsed = 0;
};

/// Everything that has been drawn. Workers draw what is asked for, from that moment on.
class Pictures {
public:
    explicit Pictures(SDL_Renderer* renderer) : _atlas(renderer) {}
    /// Stays where it is to the end of the frame.
    Picture& For(const std::shared_ptr<const Texture>& texture, const Seen& seen);
    bool Ready(const Picture& picture) const;
    /// Waits for the worker when it has to.
    void Finish(Picture& picture);
    /// What a camera draws on.
    SDL_Texture* LayerOf(const std::shared_ptr<const Texture>& texture);
    /// Once a frame: drops what has not been seen for a while.
    void Sweep();

private:
    struct Known {
        std::shared_ptr<const Texture> texture;
        int version = 0;
        std::list<Picture> pictures; // one for each place
    };
    void Drop(Known& known, const std::function<bool(const Picture&)>& which);
    Atlas _atlas;
    std::unordered_map<const Texture*, Known> _known;
    int _frame = 0;
};

} // namespace Engine
