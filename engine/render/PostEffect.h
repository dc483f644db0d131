#pragma once
#include "common/json/Describe.h"
#include "engine/render/Material.h"
#include "engine/scene/Component.h"

namespace Engine {

/// What a post effect draws with. A call reads the material at once, so it may be changed for the next one.
class PassContext {
public:
    /// The camera's picture so far. The effect leaves its result in it.
    virtual const std::shared_ptr<RenderTexture>& picture() const = 0;
    /// A pooled target with undefined contents, valid until `Render` returns.
    virtual std::shared_ptr<RenderTexture> Temporary(int width, int height, bool halfFloat = false) = 0;
    /// Covers the destination with one pass of the material's shader, whose main texture is the source. The two may be
    /// the same.
    virtual void Blit(const std::shared_ptr<const Texture>& source, const std::shared_ptr<RenderTexture>& destination,
                      const Material& material, int pass = 0) = 0;

protected:
    ~PassContext() = default;
};

/// Processes the picture of the camera on the same object. Several effects run in the order of their components.
class PostEffect : public Component {
public:
    enum class Stage { AfterScene, AfterCanvases };
    DESCRIBE_NESTED_ENUM(Stage, AfterScene, AfterCanvases)
    Stage stage = Stage::AfterScene;

    virtual void Render(PassContext& context) = 0;
    BOOST_DESCRIBE_CLASS(PostEffect, (Component), (stage), (), ())
};

/// Draws the camera's picture through a material.
class MaterialEffect : public PostEffect {
public:
    std::shared_ptr<Material> material;
    void Render(PassContext& context) override {
        if (material) context.Blit(context.picture(), context.picture(), *material);
    }
    BOOST_DESCRIBE_CLASS(MaterialEffect, (PostEffect), (material), (), ())
};

} // namespace Engine
