#pragma once
#include "engine/render/textures/Texture.h"
#include <array>
#include <memory>
#include <span>
#include <vector>

namespace Engine {

class Camera;
class TextureCache;
struct CachedTexture;

/// The projection from world space to the screen.
struct View {
    mat4 toScreen{1}; // after division by w (the depth), x and y are pixels from the lower left corner
    vec2 size{0};     // of the render target, in pixels
    float scale = 1;  // pixels per world unit at depth 1
    vec3 cameraPosition{0}, right{1, 0, 0}, up{0, 1, 0};

    static View Of(const Camera& camera);
    /// Returns pixels and depth. The depth is 0 for points behind the camera.
    vec3 Project(vec3 world) const;
};

/// The raster size that a graphic was last drawn with. While the graphic is being resized the old raster is stretched;
/// it is rasterized again once its size is stable.
struct RasterState {
    std::weak_ptr<const Texture> texture;
    RasterSize current, pending;
    int stableFrames = 0;
};

/// Colour adjustments of a draw command.
struct Tint {
    Color color;               // multiplies the source colour
    Color overlay{1, 1, 1, 0}; // mixed in by its alpha
    float grey = 0;            // desaturation, 0 to 1
};

struct Vertex {
    vec2 position; // pixels from the lower left corner of the screen
    Color color;
};

/// A frame's draw commands, in order.
struct DrawList {
    struct Command {
        enum Kind { Image, Triangles, Clip, BeginGroup, EndGroup } kind;
        CachedTexture* texture = nullptr;
        std::array<vec2, 4> corners{};    // on screen: lower left, upper left, upper right, lower right
        Rect area;                        // an image's UV rectangle, or the clip rectangle
        Tint tint;                        // triangles and groups use only its alpha
        std::size_t first = 0, count = 0; // the triangles' range in `vertices`
    };
    std::vector<Command> commands;
    std::vector<Vertex> vertices;
    std::span<const Vertex> VerticesOf(const Command& command) const {
        return std::span(vertices).subspan(command.first, command.count);
    }
};

/// Records a frame's draw commands. Later commands are drawn on top of earlier ones.
class Painter {
public:
    explicit Painter(TextureCache& cache) : _cache(cache) {}

    View view;
    float unit = 1;             // pixels per canvas unit, for lengths in sprites and texts
    float grey = 0;             // minimum desaturation of all images
    bool waitForRaster = false; // rasterizes at the exact size, even while that changes
    DrawList drawList;

    /// Draws a texture on the rectangle `area`, transformed by `toScreen`. `baseSize` is its raster size when it is not
    /// scaled. `uvRect` limits it to a part, measured from the lower left corner.
    void Draw(const std::shared_ptr<const Texture>& texture, RasterState& state, const RasterSize& baseSize,
              const mat4& toScreen, const Rect& area, const Tint& tint = {}, const Rect& uvRect = {{0, 0}, {1, 1}});
    /// Draws a triangle list.
    void Draw(std::span<const Vertex> vertices);

    /// Clips to a screen rectangle until `Unclip`.
    void Clip(const Rect& pixels);
    void Unclip();
    /// Commands between these two calls are composited first and then faded together.
    void BeginGroup();
    void EndGroup(float alpha);

private:
    const RasterSize& ChooseRasterSize(const std::shared_ptr<const Texture>& texture, RasterState& state,
                                       const RasterSize& baseSize, vec2 pixels);

    TextureCache& _cache;
    std::vector<Rect> _clips;
    std::vector<std::size_t> _groupStarts; // command indices
};

} // namespace Engine
