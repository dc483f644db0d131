#pragma once
#include "client/services/shop/ShopScreenState.h"
#include "client/store/shop/products/ShopProductView.h"

namespace Korvane::Client {

class BattlePassPurchaseViewLoader;
class FtueService;
class IDateTimeService;
class IShopOfferPreferencesAdapter;
class IUiService;

struct IShopScreenView {
    virtual ~IShopScreenView() = default;
    virtual void SetRootEnabled(bool enabled) = 0;
    virtual void SetEmptyShopInfoEnabled(bool enabled) = 0;
    /// Shows the category if it is hidden.
    virtual void AddProductToCategory(ShopCategoryId categoryId, const IProduct& product,
                                      ProductClickHandle clickHandle) = 0;
    /// Does nothing for a product without a tile.
    virtual void UpdateProduct(const IProduct& product) = 0;
    /// Also hides the category.
    virtual void DestroyProductsInCategory(ProductCategory productCategory, ShopCategoryId shopCategoryId) = 0;
    virtual bool HasCategoryActive() const = 0;
    virtual void RebuildLayout() = 0;
    virtual void ShowNavigationButtonBar() = 0;
};

/// Files the store's products into the shop's categories and sells them.
class ShopScreenPresenter : public std::enable_shared_from_this<ShopScreenPresenter> {
public:
    ShopScreenPresenter(IPaymentService& paymentService, IUiService& uiService,
                        const BattlePassService& battlePassService,
                        BattlePassPurchaseViewLoader& battlePassPurchaseViewLoader,
                        IShopOfferPreferencesAdapter& preferences, const FtueService& ftueService,
                        const IDateTimeService& dateTimeService)
        : _paymentService(paymentService), _uiService(uiService), _battlePassService(battlePassService),
          _battlePassPurchaseViewLoader(battlePassPurchaseViewLoader), _preferences(preferences),
          _ftueService(ftueService), _dateTimeService(dateTimeService) {}

    /// False when the view was destroyed while the products were loading.
    Task<bool> InitializeAsync(Ref<IShopScreenView> view, std::vector<IProduct> additionalProducts);

private:
    /// Lists the products and gives them their tiles, behind a spinner.
    Task<std::vector<IProduct>> PrepareProducts(std::vector<IProduct> additionalProducts);
    /// One in each frame, for each loads its icon and measures its texts.
    Task<> AddProducts(std::vector<IProduct> products);
    void AddProduct(const IProduct& product);
    void MarkOffersAsSeen(const std::vector<IProduct>& products) const;

    Task<> PurchaseProductAsync(IProduct product);
    Task<> Buy(IProduct product);
    Task<> TryActivateBattlePass();

    IPaymentService& _paymentService;
    IUiService& _uiService;
    const BattlePassService& _battlePassService;
    BattlePassPurchaseViewLoader& _battlePassPurchaseViewLoader;
    IShopOfferPreferencesAdapter& _preferences;
    const FtueService& _ftueService;
    const IDateTimeService& _dateTimeService;
    Ref<IShopScreenView> _view;
    bool _isPurchasing = false;
};

/// The category in which a product of that kind is listed; none for `Unknown`.
std::optional<ShopCategoryId> ToShopCategory(ProductCategory category);

} // namespace Korvane::Client
