#pragma once
#include "engine/render/Texture.h"
#include <array>
#include <memory>
#include <span>
#include <vector>

namespace Engine {

class Camera;
class Pictures;
struct Picture;

/// How points of the world come to the screen.
struct View {
    mat4 toScreen{1}; // x and y are pixels from the lower left corner once they are divided by w, the distance
    vec2 size{0};     // of the picture, in pixels
    float scale = 1;  // pixels to a unit of the world at distance 1
    vec3 eye{0}, right{1, 0, 0}, up{0, 1, 0};

    static View Of(const Camera& camera);
    /// Pixels, and the distance; that is 0 for what lies behind the camera.
    vec3 Project(vec3 world) const;
};

/// What one graphic showed last. While its size changes it keeps that picture, stretched, and gets a sharp one when it
/// has come to rest.
struct Shown {
    std::weak_ptr<const Texture> image;
    Seen drawn, wanted;
    int still = 0; // frames
};

/// The colours of what is drawn.
struct Dye {
    Color tint;              // multiplies them
    Color cover{1, 1, 1, 0}; // lies over them, as much as its alpha says
    float grey = 0;          // how much of the colour is gone
};

struct Corner {
    vec2 at; // pixels from the lower left corner of the screen
    Color color;
};

/// What a frame shows, in order.
struct Drawing {
    struct Step {
        enum Kind { Image, Triangles, Clip, Group, EndOfGroup } kind;
        Picture* picture = nullptr;
        std::array<vec2, 4> corners{};    // of its seen part: lower left, upper left, upper right, lower right
        Rect area;                        // that part of the image, or what a clip leaves
        Dye dye;                          // of triangles and groups: only its alpha
        std::size_t first = 0, count = 0; // of the triangles' corners
    };
    std::vector<Step> steps;
    std::vector<Corner> corners;
    std::span<const Corner> CornersOf(const Step& step) const {
        return std::span(corners).subspan(step.first, step.count);
    }
};

/// Takes up what a frame shows. Things come over what was drawn before them.
class Painter {
public:
    explicit Painter(Pictures& pictures) : _pictures(pictures) {}

    View view;
    float unit = 1;       // pixels to a unit of lengths in sprites and texts
    float grey = 0;       // how much of its colour everything loses
    bool patient = false; // waits for sharp pictures, also of what is moving
    Drawing drawing;

    /// Shows an image over a rectangle that a matrix takes to the screen. `rest` is the place for which it is drawn as
    /// long as nothing is scaled. Only a `part` of it, counted from the lower left corner, may be seen.
    void Draw(const std::shared_ptr<const Texture>& image, Shown& shown, const Seen& rest, const mat4& toScreen,
              const Rect& area, const Dye& dye = {}, const Rect& part = {{0, 0}, {1, 1}});
    /// Three corners to a triangle.
    void Draw(std::span<const Corner> corners);

    /// Cuts off what lies outside a rectangle of the screen, up to `Unclip`.
    void Clip(const Rect& pixels);
    void Unclip();
    /// What is drawn between these two fades as one picture.
    void BeginGroup();
    void EndGroup(float alpha);

private:
    const Seen& Choose(const std::shared_ptr<const Texture>& image, Shown& shown, const Seen& rest, vec2 pixels);

    Pictures& _pictures;
    std::vector<Rect> _clips;
    std::vector<std::size_t> _groups; // where they begin
};

} // namespace Engine
