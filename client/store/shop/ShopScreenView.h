#pragma once
#include "client/foundation/screens/UiBase.h"
#include "client/store/shop/ShopCategoryView.h"
#include "client/store/shop/ShopNavigationButtonView.h"
#include "client/store/shop/ShopScreenPresenter.h"
#include "engine/ui/controls/ScrollView.h"

namespace Common {
class ISignalBusAdapter;
} // namespace Common

namespace Korvane::Client {

/// One stall of the shop with its navigation button. Several may have the same id; who asks for it gets the first.
struct ShopCategory {
    ShopCategoryId Id{};
    Ref<ShopCategoryView> View; // may be absent; the category is then only a button
    Ref<ShopNavigationButtonView> Button;
    bool StartsEnabled = false;
    bool IsActive = false;
    std::shared_ptr<const ShopProductViewFactory> ProductViewFactory;

    void Show(bool value);
    bool HasActiveView() const { return IsActive && View; }
    /// Of its left edge, from that of the scrolled content; 0 unless it `HasActiveView`.
    float Position() const { return HasActiveView() ? View->object().AnchoredPosition().x : 0; }
};
BOOST_DESCRIBE_STRUCT(ShopCategory, (), (Id, View, Button, StartsEnabled))

/// The shop: a row of categories that scrolls sideways, and a navigation bar that follows it.
class ShopScreenView : public UiBaseOf<ShopScreenState>, public IShopScreenView {
public:
    void Construct(std::shared_ptr<ShopScreenPresenter> presenter,
                   std::vector<std::shared_ptr<ShopProductViewFactory>> shopProductViewFactories,
                   ISignalBusAdapter& signalBusAdapter);
    /// Fires `ShopClosedSignal`.
    void Terminate() override;

    void SetRootEnabled(bool enabled) override { _root->SetActive(enabled); }
    void SetEmptyShopInfoEnabled(bool enabled) override { _emptyShopInfo->SetActive(enabled); }
    void AddProductToCategory(ShopCategoryId categoryId, const IProduct& product,
                              ProductClickHandle clickHandle) override;
    void UpdateProduct(const IProduct& product) override;
    void DestroyProductsInCategory(ProductCategory productCategory, ShopCategoryId shopCategoryId) override;
    bool HasCategoryActive() const override { return std::ranges::any_of(_categories, &ShopCategory::IsActive); }
    void RebuildLayout() override;
    void ShowNavigationButtonBar() override;
    BOOST_DESCRIBE_CLASS(ShopScreenView, (UiBaseOf<ShopScreenState>), (), (),
                         (_backButton, _homeButton, _scrollRect, _shopContentRoot, _padding, _emptyShopInfo,
                          _navigationButtonBar, _root, _categories))

private:
    void InitializeInternal() override;
    void Started() override { Load(); }
    void LateUpdated() override;
    Task<> Load();
    Task<> InitializeCategories();

    ShopCategory& GetCategory(ShopCategoryId categoryId);
    Ref<ShopProductView> FindProductView(const Guid& productId) const;
    /// Sizes the categories and the padding.
    void FitCategories();
    void UpdateNavigationBar();
    void Select(const ShopCategory& category);
    void ScrollToProduct(const IProduct& product);
    void ScrollTo(float position);

    std::shared_ptr<ShopScreenPresenter> _presenter;
    ISignalBusAdapter* _signalBusAdapter = nullptr;
    Ref<Button> _backButton, _homeButton;
    Ref<ScrollView> _scrollRect;
    Ref<SceneObject> _shopContentRoot, _emptyShopInfo, _navigationButtonBar, _root;
    Ref<SceneObject> _padding; // after the last category, so that this can reach the left edge
    std::vector<ShopCategory> _categories;
    std::vector<Ref<ShopProductView>> _productViews;
    const ShopCategory* _selectedCategory = nullptr; // a choice made while loading replaces the initial one
};

} // namespace Korvane::Client
