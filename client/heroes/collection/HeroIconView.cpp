/*
 * Draws a hero's portrait, background and border, and redraws them when the hero's combatant
 * changes. Show sets the hero and subscribes, and the photo arrives later through a coroutine.
 */
#include "client/heroes/collection/HeroIconView.h"
#include "client/heroes/collection/HeroCollectionListItemAssets.h"
#include "client/presentation/heroes/IconLoaders.h"

namespace Korvane::Client {

void HeroIconView::Initialize(std::shared_ptr<const HeroCollectionListItemAssets> assets) {
    Assets = std::move(assets);
    _uiMaterialSplit->Initialize();
}

void HeroIconView::Show(std::shared_ptr<Client::CharacterModel> model) {
    // Keeps the previous hero's face from showing while the new photo loads.
    if (model != CharacterModel) _character->texture = nullptr;
    CharacterModel = std::move(model);
    _heroChanged = CharacterModel->PlayerCombatant.Changed.Subscribe([this](auto&, auto&) { UpdateItem(); });
    UpdateItem();
    object().SetActive(true);
}

void HeroIconView::UpdateItem() {
    const auto& hero = *CharacterModel->Blueprint;
    _uiMaterialSplit->Material()->textures[BackgroundTex] = Assets->GetItemBackground(hero.BaseColor);
    LoadPhoto(CharacterModel);
    _border->sprite = Assets->GetRarityBorder(hero.HeroAttributes.value().Rarity);
    UpdateUnlockableState(false, !CharacterModel->IsUnlocked());
}

Task<> HeroIconView::LoadPhoto(std::shared_ptr<Client::CharacterModel> hero) {
    auto photo = co_await _characterIconLoader->LoadAsync(hero->Blueprint->AssetId);
    // The view may show another hero by now, and a late photo is then dropped.
    if (hero == CharacterModel) _character->texture = std::move(photo);
}

void HeroIconView::UpdateUnlockableState(bool isUnlockable, bool isLocked) {
    // Unlockable takes precedence over locked: 0.8 for a hero ready to unlock, 1 for other locked
    // ones, 0 for unlocked ones.
    _burnMaterialProperties->SetValue(isUnlockable ? 0.8f : isLocked ? 1 : 0);
}

void HeroIconView::OnReturnedToPool() {
    _heroChanged.End();
    CharacterModel = nullptr;
}

} // namespace Korvane::Client
