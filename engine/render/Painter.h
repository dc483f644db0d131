#pragma once
#include "engine/render/DrawList.h"
#include <span>

namespace Engine {

class RasterState;
class ShaderLibrary;
class TextureCache;

/// Records draw commands and starts rasterizing the textures that they need. Later commands are drawn on top.
class Painter {
public:
    Painter(TextureCache& cache, ShaderLibrary& shaders);

    /// Starts a new list.
    void Begin(const View& view);
    const DrawList& drawList() const { return _list; }
    const View& view() const { return _list.view; }

    /// What applies to all commands until it is changed.
    struct State {
        float unit = 1;            // pixels per canvas unit, for lengths in sprites and texts
        float alpha = 1;           // multiplies theirs
        float grey = 0;            // minimum desaturation
        vec3 origin{0};            // the world position of the object that is being drawn
        Rect clip;                 // in whole pixels
        bool atmosphere = true;    // false within a group, which gets light and fog as a whole
        bool snapsToPixels = true; // keeps unscaled textures sharp, but makes slow motion uneven
    } state;
    bool exactRasters = false; // rasterizes at the exact size, even while that changes

    /// Draws a texture on a quad. `baseSize` is its raster size when it is not scaled; without a `rasterState` it is
    /// always used. `part` is the visible part of the quad, `uvRect` the part of the texture that covers the quad.
    void Draw(const std::shared_ptr<const Texture>& texture, RasterState* rasterState, RasterSize baseSize,
              const Quad& quad, const Appearance& appearance, const Rect& part = UnitRect,
              const Rect& uvRect = UnitRect);
    /// Draws a triangle list, with the material's main texture if there is one.
    void Draw(std::span<const TriangleCorner> corners, const Appearance& appearance);
    /// Draws `count` of a mesh's indices.
    void Draw(const std::shared_ptr<const Mesh>& mesh, std::size_t first, std::size_t count, const mat4& toWorld,
              const Appearance& appearance);

    /// Narrows `state.clip` to a screen rectangle.
    void Clip(const Rect& pixels);

    /// Commands between these two calls are composited first and then drawn as one picture, at the depth of
    /// `state.origin`. `widthScale` narrows or mirrors it about that point.
    void BeginGroup();
    void EndGroup(const Appearance& appearance, float widthScale = 1);

    const Shader& ShaderOf(const Appearance& appearance, bool isMesh);

private:
    DrawList::Command& Add(DrawList::Command::Kind kind, const Appearance& appearance, const RasterSize& mapSize = {});
    CachedTexture& MeshTexture(const Appearance& appearance);
    RasterSize ChooseRasterSize(const std::shared_ptr<const Texture>& texture, RasterState* rasterState,
                                const RasterSize& baseSize, vec2 pixels);

    TextureCache& _cache;
    ShaderLibrary& _shaders;
    DrawList _list;
    std::vector<std::size_t> _groupStarts; // command indices
    const Shader* _withoutMaterial = nullptr;
};

} // namespace Engine
