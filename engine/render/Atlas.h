#pragma once
#include "engine/scene/Math.h"
#include <list>
#include <vector>

struct SDL_Renderer;
struct SDL_Texture;

namespace Engine {

/// A large texture that many pictures share, so that they are drawn in one go. Each of its rows takes pictures of about
/// its height.
struct Sheet {
    struct Span {
        int x, width;
    };
    struct Row {
        int y, height;
        std::vector<Span> free;
    };
    SDL_Texture* texture = nullptr;
    int width = 0, height = 0;
    std::vector<Row> rows;
    int bottom = 0; // of the last row
    int parts = 0;
};

struct SheetPart {
    Sheet* sheet = nullptr;
    int x = 0, y = 0, width = 0;
};

/// Finds room for pictures, and takes it back.
class Atlas {
public:
    explicit Atlas(SDL_Renderer* renderer) : _renderer(renderer) {}
    ~Atlas();
    Atlas(const Atlas&) = delete;

    /// One that is `alone` has no neighbour into which it could blur.
    SheetPart Take(int width, int height, bool alone);
    /// A sheet of its own, to be drawn on.
    SheetPart TakeLayer(int width, int height);
    void GiveBack(const SheetPart& part);

private:
    SDL_Renderer* _renderer;
    std::list<Sheet> _sheets;
};

/// A texture to be drawn on. What is blended into an empty one has its alpha multiplied in, so it is laid over others
/// differently; not every device can do that.
SDL_Texture* MakeLayer(SDL_Renderer* renderer, int width, int height);
bool IsMultiplied(SDL_Texture* texture);

} // namespace Engine
