/*
 * Dresses the prizes over nodes and ties their visibility to the current island. The base's
 * `Created` follows island changes, and the derived views add their textures around that call.
 * Both `Construct` functions must have run before `Created`, which uses the services and the
 * context they store.
 */
#include "client/map/labyrinth/items/LabyrinthItemViews.h"
#include "client/map/labyrinth/LabyrinthService.h"
#include "client/presentation/fighter_effects/RecolorableEffect.h"
#include "client/presentation/heroes/IconLoaders.h"
#include "client/services/resources/ResourceAssets.h"
#include "client/services/roster/ICharacterService.h"
#include "engine/render/renderers/Renderer.h"

namespace Korvane::Client {

void LabyrinthItemOverNodeViewBase::Created() {
    LabyrinthFigureViewBase::Created();
    Listen(_labyrinthService->CurrentIslandId.Changed, [this](auto&, auto& current) { OnIslandIdChange(current); });
    // The subscription reports changes only, so the island that is current now has to be applied
    // by hand.
    OnIslandIdChange(_labyrinthService->CurrentIslandId);
}

void LabyrinthResourceView::Created() {
    _tokenGameObject->material().textures["_MainTex"] = LoadResourceIcon(*_resources, _context.ResourceId);
    LabyrinthItemOverNodeViewBase::Created();
}

void LabyrinthHeroTokenView::Created() {
    LabyrinthItemOverNodeViewBase::Created();
    SetIcon();
}

void LabyrinthHeroTokenView::SetIcon() {
    const auto& characters = _characterService->GetAll();
    const auto hero = std::ranges::find_if(characters, [this](const auto& character) {
        const auto& attributes = character->Blueprint->HeroAttributes;
        return attributes && attributes->TokenResourceId == _context.ResourceId;
    });
    // A token without a hero is an error, and nothing has been drawn yet when it is thrown.
    if (hero == characters.end()) throw InvalidOperationException("No hero has the token " + _context.ResourceId + ".");
    const auto& blueprint = *(*hero)->Blueprint;
    // The image is not awaited, so the background and the frame do not depend on its load.
    SetCharacterImage(blueprint.AssetId);
    _heroTokenRenderer->material().textures["_BackgroundTex"] =
        _backgrounds->GetGradientTextureByColor(blueprint.BaseColor);
    // The rarity's number is the index, and `at` throws if the list is too short. An entry of
    // 0.25, 1, 0.5, 0 shows the quarter of the texture's width that begins at its middle.
    _frameRenderer->material().vectors["_MainTex_ST"] = _rarityRects.at(std::size_t(_context.Type));
}

Task<> LabyrinthHeroTokenView::SetCharacterImage(std::string assetId) {
    const auto icon = co_await _characterIconLoader->LoadAsync(std::move(assetId));
    _heroTokenRenderer->material().textures["_MainTex"] = icon;
}

} // namespace Korvane::Client
