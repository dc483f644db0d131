#pragma once
#include "client/foundation/screens/UiAssetLoader.h"
#include "client/foundation/screens/UiBase.h"
#include "engine/assets/DiContainerAdapter.h"

namespace Korvane::Client {
struct UiRepository;

/// Makes elements: those of "UI/UISettings" from their templates, all others from their bundles.
class UiFactory {
public:
    UiFactory(const UiRepository& uiRepository, const UiAssetLoader& assets, const IDiContainerAdapter& diContainer)
        : _uiRepository(uiRepository), _assets(assets), _diContainer(diContainer) {}

    /// Creates and initialises the element below the container. On failure nothing is left behind.
    UiBase& Create(UiId id, SceneObject& container, const AnyUiState& state) const;

private:
    UiBase& FromBundle(UiId id, SceneObject& container) const;

    const UiRepository& _uiRepository;
    const UiAssetLoader& _assets;
    const IDiContainerAdapter& _diContainer;
};

} // namespace Korvane::Client
