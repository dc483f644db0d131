#pragma once
#include "engine/render/Screen.h"
#include "engine/render/renderers/Mesh.h"
#include "engine/render/renderers/SpriteRenderers.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "tests/Player.h"

namespace Engine {

/// A screen of 200 x 100 pixels with a black canvas, on which a unit is a pixel.
struct DrawTest : Player {
    static constexpr Color Red{1, 0, 0, 1}, Green{0, 1, 0, 1}, Blue{0, 0, 1, 1}, Black{0, 0, 0, 1}, White{1, 1, 1, 1};

    SceneObject& canvas = SceneObject::Make("Canvas");
    DrawTest() {
        canvas.Add<Canvas>().referenceResolution = {200, 100};
        Screen::Get().SetSize({200, 100});
        Box(canvas, {200, 100}, Black);
    }

    /// Replaces the canvas by a camera before a black backdrop. At z = 10 a unit is 10 pixels.
    Camera& UseSceneCamera() {
        canvas.Destroy();
        auto& backdrop = SceneObject::Make("Backdrop").Add<Backdrop>();
        backdrop.sprite = SolidSprite(), backdrop.color = Black;
        auto& camera = SceneObject::Make("Camera").Add<Camera>();
        camera.object().tag = "MainCamera";
        camera.lens.fieldOfView = glm::degrees(2 * std::atan(0.5f));
        return camera;
    }
    static std::shared_ptr<Mesh> Square() {
        const auto square = std::make_shared<Mesh>();
        square->vertices = {{-2, -2, 0}, {-2, 2, 0}, {2, 2, 0}, {2, -2, 0}};
        square->uvs = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
        square->triangles = {0, 1, 2, 0, 2, 3};
        return square;
    }
    static std::shared_ptr<const Sprite> SolidSprite() {
        const auto sprite = std::make_shared<Sprite>();
        sprite->layers.resize(1);
        return sprite;
    }
    /// One row of pixels.
    static std::shared_ptr<Texture> Stripes(const std::vector<Color>& colors) {
        const auto texture = std::make_shared<Texture>(colors.size(), 1);
        for (int x = 0; x < texture->width(); ++x) texture->SetPixel(x, 0, colors[x]);
        return texture;
    }
    static std::shared_ptr<Material> MaterialOf(const std::string& shader) {
        const auto material = std::make_shared<Material>();
        material->shader = shader;
        return material;
    }
    static SceneObject& Box(SceneObject& parent, vec2 size, const Color& color, vec2 at = {0, 0}) {
        auto& object = SceneObject::Make("", parent);
        object.size = size, object.position = vec3(at, 0);
        auto& image = object.Add<Image>();
        image.sprite = SolidSprite(), image.color = color;
        return object;
    }
    /// A billboard around a point.
    static Billboard& Board(vec3 at, vec2 size, const Color& color, const Ref<SceneObject>& parent = {}) {
        auto& board = SceneObject::Make("", parent).Add<Billboard>();
        board.object().position = at;
        board.sprite = SolidSprite(), board.color = color, board.size = size, board.pivot = vec2(0.5f),
        board.shadow = 0;
        return board;
    }

    Texture Render() {
        Frame();
        return Screen::Get().Capture();
    }
    /// `at` counts from the centre of the screen.
    static void ExpectPixel(const Texture& picture, vec2 at, const Color& color) {
        const auto pixel = picture.Pixel(100 + at.x, 50 + at.y);
        EXPECT_NEAR(glm::distance(vec3(pixel.r, pixel.g, pixel.b), vec3(color.r, color.g, color.b)), 0, 0.02f)
            << "at " << at.x << ", " << at.y << ": " << pixel.ToHex() << " instead of " << color.ToHex();
    }
};

} // namespace Engine
