#pragma once
#include "engine/render/gl/Handle.h"
#include "engine/render/textures/Texture.h"

namespace Engine::Gl {

class Window;

/// An image on the GPU, with bilinear filtering. It can also be drawn into.
class Texture {
public:
    struct Options {
        bool halfFloat = false, repeats = false, mipmaps = false;
    };
    Texture(glm::ivec2 size, const Options& options);

    glm::ivec2 size() const { return _size; }
    const Options& options() const { return _options; }

    void Upload(Bitmap bitmap, glm::ivec2 at, int mipLevel = 0);
    /// Makes it transparent without changing the bound target, so it may be called between draws.
    void Clear();
    /// Waits until drawing has finished.
    Bitmap Read();

    void Bind(int unit) const;
    /// Makes it the target of the following draws.
    void BindAsTarget();
    void CopyTo(Texture& destination);
    /// With its lower left corner at `origin`. The rest of the window becomes black. All of it is stretched if the
    /// window has another size by the time that this is executed, as while a border is dragged.
    void CopyToWindow(const Window& window, vec2 windowSize, vec2 origin);

private:
    friend class MultisampleTarget;
    Handle::Name framebuffer();

    glm::ivec2 _size;
    Options _options;
    Handle _texture, _framebuffer;
};

/// A target with a depth buffer and several samples for each pixel.
class MultisampleTarget {
public:
    /// Takes the size and format of the textures that it will be resolved into.
    explicit MultisampleTarget(const Texture& like);
    bool Matches(const Texture& texture) const;

    void BindAsTarget();
    /// Averages the samples of a rectangle into the same rectangle of a texture.
    void Resolve(const Rect& pixels, Texture& destination);

private:
    glm::ivec2 _size;
    bool _halfFloat;
    Handle _color, _depth, _framebuffer;
};

} // namespace Engine::Gl
