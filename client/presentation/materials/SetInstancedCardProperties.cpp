#include "client/presentation/materials/SetInstancedCardProperties.h"
#include "client/presentation/shading/ShaderIDs.h"
#include "engine/frame/World.h"
#include "engine/render/renderers/Renderer.h"

namespace Korvane::Client {

void SetInstancedCardProperties::Initialize(std::vector<Ref<Renderer>> renderers) {
    _renderers = std::move(renderers);
    SetProperties();
    _drawingBegins = World::Get().DrawingBegins.Subscribe([this] {
        if (_update) WriteCardState();
        WriteMarkers();
    });
}

void SetInstancedCardProperties::SetProperties() {
    WriteCardState();
    WriteMarkers();
}

void SetInstancedCardProperties::WriteCardState() const {
    for (const auto& renderer : _renderers) {
        if (!renderer) continue;
        renderer->values.floats[ShaderIDs::Brightness] = _cardBrightness;
        renderer->values.floats[ShaderIDs::Grayscale] = _cardGrayscale;
    }
}

void SetInstancedCardProperties::WriteMarkers() const {
    if (!_markerLeft || !_markerRight) return;
    const vec4 left(_markerLeft->WorldPosition(), 0), right(_markerRight->WorldPosition(), 0);
    for (const auto& renderer : _renderers) {
        if (!renderer) continue;
        renderer->values.vectors[ShaderIDs::MarkerLeft] = left;
        renderer->values.vectors[ShaderIDs::MarkerRight] = right;
    }
}

} // namespace Korvane::Client
