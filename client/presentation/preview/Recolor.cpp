/*
 * Bakes the gradients of all hero colours into one texture when the asset loads, and hands a
 * renderer that texture with a number for the previewed colour.
 */
#include "client/presentation/preview/Recolor.h"
#include "client/presentation/shading/ShaderIDs.h"
#include "engine/render/renderers/Renderer.h"

namespace Korvane::Client::Recolor {

void GradientObject::Loaded() {
    constexpr int Width = 32, Rows = 15;
    const auto texture = std::make_shared<Texture>(Width, Rows);
    int row = 0;
    // Each colour takes three rows: Red 0 to 2, Blue 3 to 5, up to Yellow in 12 to 14.
    for (const auto* gradients : {&Red, &Blue, &Green, &Purple, &Yellow})
        for (const auto* gradient : {&gradients->first, &gradients->second, &gradients->third}) {
            // Dividing by 31 rather than 32 makes the last pixel sample the gradient's very end.
            for (int x = 0; x < Width; ++x) texture->SetPixel(x, row, gradient->At(x / (Width - 1.f)));
            ++row;
        }
    texture->Apply();
    GradientTexture = texture;
}

void CharacterColor::Updated() {
    if (UpdateRealtime) Apply();
}

void CharacterColor::Apply() const {
    if (!GradientSettings) return;
    Character->values.textures["_GradientTexture"] = GradientSettings->GradientTexture;
    Character->values.floats[ShaderIDs::Element] = int(PreviewColor) - 1;
}

} // namespace Korvane::Client::Recolor
