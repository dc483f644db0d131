/*
 * Turns a UI id into an initialised element. An id in the repository takes its template path and
 * blueprint from there; any other is looked up in its own bundle, whose template carries the
 * blueprint as a component.
 */
#include "client/foundation/screens/UiFactory.h"
#include "client/foundation/screens/UiBlueprint.h"

namespace Korvane::Client {

UiBase& UiFactory::FromBundle(UiId id, SceneObject& container) const {
    const std::string name(NameOf(id));
    if (const auto original = _assets.GetAssetFromBundle<UiBlueprintComponent>(id, name, false))
        return _diContainer.InstantiateTemplateForComponent<UiBase>(original->object(), container);
    throw InvalidOperationException("There is no " + name + ": neither \"UI/UISettings\" nor the bundle " +
                                    UiAssetLoader::GetBundleId(id) + " has it.");
}

UiBase& UiFactory::Create(UiId id, SceneObject& container, const AnyUiState& state) const {
    const auto* known = _uiRepository.Get(id);
    auto& ui = known ? _diContainer.InstantiateTemplateResourceForComponent<UiBase>(known->TemplatePath, container)
                     : FromBundle(id, container);
    const UiBlueprint* blueprint = known;
    // Taken from the new instance, not from the bundle's original, so the blueprint belongs to the
    // same object as the element that points to it.
    if (!known) blueprint = &ui.object().Get<UiBlueprintComponent>()->Blueprint;
    try {
        // A state given by the caller wins over the blueprint's factory.
        ui.Initialize(!state && known && known->StateFactory ? known->StateFactory->Create() : state, *blueprint);
    } catch (...) {
        ui.object().Destroy();
        throw;
    }
    return ui;
}

} // namespace Korvane::Client
