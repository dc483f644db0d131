#pragma once
#include "client/services/shop/ShopScreenState.h"
#include "client/store/shop/products/ShopProductPresenter.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/controls/Button.h"

namespace Engine {
class IDiContainerAdapter;
} // namespace Engine

namespace Korvane::Client {

using namespace Engine;

class IProductIconFactory;

using ProductClickHandle = std::function<void(const IProduct& product)>;

/// Not used by the app. Declared for listeners outside the shop; the tiles report through their click handle.
struct ShopProductTapSignal {
    IProduct Product;
};

/// The tile of a store product. Its template may leave out any element; each stays hidden until it has a value.
class ShopProductView : public Component, public IShopProductView {
public:
    void Construct(std::shared_ptr<ShopProductPresenter> presenter, const IProductIconFactory& iconFactory);
    /// A tap hands on the presenter's current product.
    void Initialize(IProduct product, ProductClickHandle clickHandle);
    ShopProductPresenter& Presenter() const { return *_presenter; }
    const Guid& ProductId() const { return _presenter->Product().Id; }

    void SetPurchasable(bool isPurchasable) override;
    void SetTitle(const std::string& title) override;
    void SetAmount(std::uint32_t amount) override;
    void SetPrice(const std::string& localizedPrice) override;
    void SetIcon(const std::string& icon) override;
    void SetExpiry(int days, int hours, int minutes) override;
    void SetPurchaseCap(int purchasesLeft, int purchaseCap) override;
    void PlaySoldOut() override;
    BOOST_DESCRIBE_CLASS(ShopProductView, (Component), (), (),
                         (_icon, _title, _amount, _price, _expiry, _expiryContainer, _purchaseCap,
                          _purchaseCapContainer, _button, _stamp))

private:
    void Updated() override;

    std::shared_ptr<ShopProductPresenter> _presenter;
    const IProductIconFactory* _iconFactory = nullptr;
    Ref<Image> _icon;
    Ref<Label> _title, _amount, _price, _expiry, _purchaseCap;
    Ref<SceneObject> _expiryContainer, _purchaseCapContainer; // shown with their labels
    Ref<Button> _button;
    Ref<SceneObject> _stamp; // on a product that is sold out
};

/// Creates the tiles of one category.
class ShopProductViewFactory {
public:
    ShopProductViewFactory(const IDiContainerAdapter& diContainerAdapter, std::string templatePath,
                           ShopCategoryId categoryId)
        : CategoryId(categoryId), _diContainerAdapter(diContainerAdapter), _templatePath(std::move(templatePath)) {}

    const ShopCategoryId CategoryId;

    ShopProductView& Create(SceneObject& parent, const IProduct& product, ProductClickHandle clickHandle) const;

private:
    const IDiContainerAdapter& _diContainerAdapter;
    const std::string _templatePath;
};

} // namespace Korvane::Client
