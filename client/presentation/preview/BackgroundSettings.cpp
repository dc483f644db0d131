/*
 * Copies both layers of a background asset to their images in every update, so that an edited or
 * exchanged asset shows without a further call.
 */
#include "client/presentation/preview/BackgroundSettings.h"
#include "engine/assets/Content.h"
#include "engine/ui/Graphic.h"

namespace Korvane::Client {

static void ShowLayer(const EnvBackgroundObject::EnvBackgroundTexture& layer, RawImage& image) {
    image.texture = layer.texture ? layer.texture : Content::Get().Load<const Texture>("sprites/black");
    image.uvRect = {layer.offset, layer.tiling};
}

void BackgroundSettings::Updated() {
    // Without an asset, the images keep what they last showed.
    if (!settings) return;
    ShowLayer(settings->BackTex, *backImage->Get<RawImage>());
    ShowLayer(settings->FrontTex, *frontImage->Get<RawImage>());
}

} // namespace Korvane::Client
