/*
 * Draws a gacha tile and routes its taps. Initialize lets the presenter fill the tile, then sends
 * the clicks of the price and the icon to one handler. An open gacha goes on to the presenter, a
 * locked one only bounces its padlock.
 */
#include "client/store/gacha/ShopProductGachaView.h"
#include "client/store/shop/products/ProductIconFactory.h"
#include "engine/animation/tween/Tween.h"

namespace Korvane::Client {

void ShopProductGachaView::Construct(std::shared_ptr<ShopProductGachaPresenter> presenter,
                                     const IProductIconFactory& iconFactory) {
    _presenter = std::move(presenter);
    _iconFactory = &iconFactory;
}

void ShopProductGachaView::Initialize(std::shared_ptr<GachaModel> gachaModel) {
    _presenter->Setup(*this, std::move(gachaModel));
    // CantAffordClicked takes the same path, as the command has its own message for a short
    // balance.
    for (auto* clicked : {&_costView->Clicked, &_costView->CantAffordClicked, &_iconButton->Clicked})
        Listen(*clicked, [this] { OnClicked(); });
}

void ShopProductGachaView::OnClicked() {
    if (!_lock->active()) return _presenter->OnClicked();
    // Ends a bounce left from an earlier tap, which would change the same scale.
    KillTweens(*_lock);
    _lock->scale = vec3(1.2f);
    Tween::To(*_lock, &Transform::scale, vec3(1), 0.4, {.ease = Ease::OutBounce});
}

void ShopProductGachaView::SetIcon(const std::string& iconAssetPath) {
    _icon->sprite = _iconFactory->Create(iconAssetPath);
}

void ShopProductGachaView::SetLocked(const std::string& text) {
    // With the price hidden, the icon is what remains to tap.
    _costView->object().SetActive(false);
    _lock->SetActive(true);
    _lockText->text = text;
    _icon->color = _lockedTint;
}

} // namespace Korvane::Client
