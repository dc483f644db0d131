#include "client/presentation/materials/UiMaterialSplit.h"

namespace Korvane::Client {

void UiMaterialSplit::Initialize() {
    const auto split = [this](const auto& graphics) {
        if (graphics.empty()) return;
        const auto& source = graphics.front()->material;
        _newMaterial = std::make_shared<Engine::Material>(source ? *source : Engine::Material());
        for (const auto& graphic : graphics) graphic->material = _newMaterial;
    };
    split(_images);
    split(_rawImages);
}

} // namespace Korvane::Client
