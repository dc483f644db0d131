#pragma once
#include "engine/math/Curve.h"
#include "engine/render/textures/Texture.h"
#include "engine/scene/SceneObject.h"
#include "model/heroes/Character.h"

namespace Engine {
class Renderer;
}

namespace Korvane::Client::Recolor {
using namespace Engine;

/// For each hero colour, three gradient maps: the shader "Korvane/Recolor" applies them to the parts of a picture that
/// are painted red, green and blue.
struct GradientObject : Asset {
    struct RecolorGradients {
        ColorGradient first, second, third;
        BOOST_DESCRIBE_CLASS(RecolorGradients, (), (first, second, third), (), ())
    };
    RecolorGradients Red, Blue, Green, Purple, Yellow;
    /// Made when the asset is loaded: a row for each gradient, in the order above, from the bottom.
    std::shared_ptr<const Texture> GradientTexture;

    void Loaded() override;
    BOOST_DESCRIBE_CLASS(GradientObject, (Asset), (Red, Blue, Green, Purple, Yellow), (), ())
};

/// Previews a hero colour's gradients on a renderer.
class CharacterColor : public Component {
public:
    Model::CharacterColor PreviewColor = Model::CharacterColor::Red;
    bool UpdateRealtime = false; // otherwise the fields count only at the start
    std::shared_ptr<const GradientObject> GradientSettings;
    Ref<Renderer> Character;
    BOOST_DESCRIBE_CLASS(CharacterColor, (Component), (PreviewColor, UpdateRealtime, GradientSettings, Character), (),
                         ())

private:
    void Started() override { Apply(); }
    void Updated() override;
    void Apply() const;
};

} // namespace Korvane::Client::Recolor
