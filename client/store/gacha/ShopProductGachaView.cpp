#include "client/store/gacha/ShopProductGachaView.h"
#include "client/store/shop/products/ProductIconFactory.h"
#include "common/checks/Checks.h"
#include "engine/animation/tween/Tween.h"
#include "engine/assets/DiContainerAdapter.h"

namespace Korvane::Client {

void ShopProductGachaView::Construct(std::shared_ptr<ShopProductGachaPresenter> presenter,
                                     const IProductIconFactory& iconFactory) {
    _presenter = std::move(presenter);
    _iconFactory = &iconFactory;
}

void ShopProductGachaView::Setup(std::shared_ptr<GachaModel> gachaModel) {
    _presenter->Setup(*this, std::move(gachaModel));
    for (auto* clicked : {&_costView->Clicked, &_costView->CantAffordClicked, &_iconButton->Clicked})
        Listen(*clicked, [this] { OnClicked(); });
}

void ShopProductGachaView::OnClicked() {
    if (!_lock->active()) return _presenter->OnClicked();
    KillTweens(*_lock);
    _lock->scale = vec3(1.2f);
    Tween::To(*_lock, &Transform::scale, vec3(1), 0.4, {.ease = Ease::OutBounce});
}

void ShopProductGachaView::SetIcon(const std::string& iconAssetPath) {
    _icon->sprite = _iconFactory->Create(iconAssetPath);
}

void ShopProductGachaView::SetLocked(const std::string& text) {
    _costView->object().SetActive(false);
    _lock->SetActive(true);
    _lockText->text = text;
    _icon->color = _lockedTint;
}

ShopProductGachaView& ShopProductGachaViewFactory::Create(std::shared_ptr<GachaModel> gachaModel,
                                                          SceneObject& parent) const {
    VerifyNotNull(gachaModel, "gachaModel");
    auto& tile = _diContainerAdapter.InstantiateTemplateResourceForComponent<ShopProductGachaView>(
        "Shop/ShopProductGacha", parent);
    tile.Setup(std::move(gachaModel));
    return tile;
}

} // namespace Korvane::Client
