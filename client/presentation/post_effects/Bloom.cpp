/*
 * Derives a texture size and a quad count from the main camera's picture, and keeps the grid
 * fitted to that camera's view. Enabling does all of it; later frames renew only the lens and the
 * grid's pose, once the main camera's object has changed.
 */
#include "client/presentation/post_effects/Bloom.h"
#include "client/presentation/post_effects/BloomPlane.h"
#include "engine/render/renderers/Mesh.h"
#include <algorithm>

namespace Korvane::Client {

void Bloom::Enabled() {
    CopyCameraSettings();
    // Must come before the texture and the mesh are made, since they read the `_pixels` and
    // `_quads` set here.
    UpdateResolution();
    AssignRenderTexture();
    _plane->mesh = BloomPlane::Create(_quads);
    BloomPlane::UpdateScale(_plane->object(), *MainCamera, _nearClipOffset);
}

void Bloom::LateUpdated() {
    if (!_cameraChange.HasChanged(MainCamera->object())) return;
    CopyCameraSettings();
    BloomPlane::UpdateScale(_plane->object(), *MainCamera, _nearClipOffset);
    _cameraChange.Clear(MainCamera->object());
}

// The aspect follows from the texture's size.
void Bloom::CopyCameraSettings() const { _bloomCamera->lens = MainCamera->lens; }

void Bloom::UpdateResolution() {
    const int iterations = std::max(_iterations, 1);
    _pixels = glm::max(MainCamera->pixelSize() * _resolution, vec2(1));
    // Integer division drops the remainder: 1920 by 1080 texels with 4 iterations give 120 by 67
    // quads of 16 texels.
    _quads = _pixels / (iterations * iterations);
    _plane->material().vectors["_NumberOfQuads"] = vec4(_quads, 0, 0);
}

void Bloom::AssignRenderTexture() {
    if (_renderTexture)
        _renderTexture->Resize(_pixels.x, _pixels.y);
    else
        _renderTexture = std::make_shared<RenderTexture>(_pixels.x, _pixels.y, true);
    _bloomCamera->target = _renderTexture;
    _plane->material().textures["_BloomTexture"] = _renderTexture;
}

} // namespace Korvane::Client
