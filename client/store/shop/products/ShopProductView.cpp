#include "client/store/shop/products/ShopProductView.h"
#include "client/store/shop/ShopFeedback.h"
#include "client/store/shop/products/ProductIconFactory.h"
#include "engine/assets/DiContainerAdapter.h"
#include <fmt/format.h>

namespace Korvane::Client {

static void ShowText(const Ref<Label>& label, std::string text, const Ref<SceneObject>& container = {}) {
    if (!label) return;
    label->text = std::move(text);
    label->object().SetActive(true);
    if (container) container->SetActive(true);
}

void ShopProductView::Construct(std::shared_ptr<ShopProductPresenter> presenter,
                                const IProductIconFactory& iconFactory) {
    _presenter = std::move(presenter);
    _iconFactory = &iconFactory;
}

void ShopProductView::Initialize(IProduct product, ProductClickHandle clickHandle) {
    for (const auto& label : {_title, _amount, _price, _expiry, _purchaseCap})
        if (label) label->object().SetActive(false);
    for (const auto& element : {_expiryContainer, _purchaseCapContainer, _stamp})
        if (element) element->SetActive(false);
    _presenter->Initialize(*this, std::move(product));
    if (_button) Listen(_button->Clicked, [this, clickHandle] { clickHandle(_presenter->Product()); });
}

void ShopProductView::Updated() {
    if (_presenter) _presenter->Update();
}

void ShopProductView::SetPurchasable(bool isPurchasable) {
    if (_button) _button->interactable = isPurchasable;
}

void ShopProductView::SetTitle(const std::string& title) { ShowText(_title, title); }
void ShopProductView::SetAmount(std::uint32_t amount) { ShowText(_amount, fmt::format("x{0}", amount)); }
void ShopProductView::SetPrice(const std::string& localizedPrice) { ShowText(_price, localizedPrice); }

void ShopProductView::SetIcon(const std::string& icon) {
    if (!_icon) return;
    _icon->sprite = _iconFactory->Create(icon);
    _icon->object().SetActive(_icon->sprite != nullptr);
}

void ShopProductView::SetExpiry(int days, int hours, int minutes) {
    const bool hasTimeLeft = days > 0 || hours > 0 || minutes > 0;
    ShowText(_expiry, hasTimeLeft ? fmt::format("{0}d {1}h {2}m", days, hours, minutes) : "Expired", _expiryContainer);
}

void ShopProductView::SetPurchaseCap(int purchasesLeft, int purchaseCap) {
    ShowText(_purchaseCap, fmt::format("{0}/{1}", purchasesLeft, purchaseCap), _purchaseCapContainer);
    if (_stamp) _stamp->SetActive(purchasesLeft == 0);
}

void ShopProductView::PlaySoldOut() {
    if (_stamp) DropStamp(*_stamp);
}

ShopProductView& ShopProductViewFactory::Create(SceneObject& parent, const IProduct& product,
                                                ProductClickHandle clickHandle) const {
    auto& tile = _diContainerAdapter.InstantiateTemplateResourceForComponent<ShopProductView>(_templatePath, parent);
    tile.Initialize(product, std::move(clickHandle));
    if (!product.Tag.empty()) tile.object().tag = product.Tag;
    if (product.IsFtueProduct) tile.object().SetFirstSibling();
    PopIn(tile.object());
    return tile;
}

} // namespace Korvane::Client
