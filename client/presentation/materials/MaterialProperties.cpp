#include "client/presentation/materials/MaterialProperties.h"

namespace Korvane::Client {

void MaterialProperties::SetValue(float value) {
    _value = value;
    SetMaterials();
}

void MaterialProperties::SetMaterials() const {
    for (const auto& entry : _normalizedRangeProperties) {
        const auto write = [&](const Graphic& graphic) {
            if (graphic.material) graphic.material->floats[entry.PropertyName] = _value;
        };
        for (const auto& rawImage : entry.RawImages) write(*rawImage);
        for (const auto& image : entry.Images) write(*image);
    }
}

} // namespace Korvane::Client
