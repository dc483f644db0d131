#pragma once
#include "engine/render/textures/Texture.h"
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;

/// The two layers of a preview's background.
struct EnvBackgroundObject : Asset {
    struct EnvBackgroundTexture {
        std::shared_ptr<const Texture> texture; // null: black
        vec2 offset{0}, tiling{1};
        BOOST_DESCRIBE_CLASS(EnvBackgroundTexture, (), (texture, offset, tiling), (), ())
    };
    EnvBackgroundTexture FrontTex, BackTex;
    BOOST_DESCRIBE_CLASS(EnvBackgroundObject, (Asset), (FrontTex, BackTex), (), ())
};

/// Keeps two raw images showing a background.
class BackgroundSettings : public Component {
public:
    std::shared_ptr<const EnvBackgroundObject> settings;
    Ref<SceneObject> backImage, frontImage; // each has a `RawImage`
    BOOST_DESCRIBE_CLASS(BackgroundSettings, (Component), (settings, backImage, frontImage), (), ())

private:
    void Updated() override;
};

} // namespace Korvane::Client
