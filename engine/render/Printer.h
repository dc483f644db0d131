#pragma once
#include "engine/render/Painter.h"
#include <SDL2/SDL_render.h>

namespace Engine {

/// Copies a drawing onto the screen, in as few pieces as its order allows.
class Printer {
public:
    explicit Printer(SDL_Renderer* renderer) : _renderer(renderer) {}
    ~Printer();
    /// Leaves the drawing empty.
    void Print(Drawing& drawing, Pictures& pictures, vec2 size);

private:
    void MeasureGroups(Drawing& drawing) const;
    void Use(SDL_Texture* sheet);
    void Add(const Drawing::Step& image);
    void Add(const Color& tint, std::span<const Corner> triangles);
    void Flush();
    void Clip(const Rect& area);
    void BeginGroup(const Rect& area);
    void EndGroup(const Rect& area, float alpha);
    SDL_Rect Flipped(const Rect& area) const; // SDL counts from the top

    SDL_Renderer* _renderer;
    vec2 _size{0};
    SDL_Texture* _sheet = nullptr;
    std::vector<SDL_Vertex> _vertices;
    std::vector<int> _indices;
    std::vector<SDL_Texture*> _layers;  // one for each depth of groups
    std::vector<SDL_Texture*> _targets; // under the groups that are open
    Rect _clip;
};

} // namespace Engine
