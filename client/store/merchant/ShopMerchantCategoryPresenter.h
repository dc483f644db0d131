#pragma once
#include "client/foundation/messages/TemporaryListeners.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/store/merchant/MerchantService.h"
#include "client/store/merchant/ShopMerchantProductView.h"

namespace Korvane::Client {

class IDateTimeService;
class InternetConnectionService;
class ITimekeeperAdapter;
class IUiService;
class ShopMerchantCategoryItemRefresher;

struct IShopMerchantCategoryView {
    virtual ~IShopMerchantCategoryView() = default;
    virtual void SetMerchant(const std::string& name, const std::string& description) = 0;
    virtual void SetRefreshButton(const std::string& iconAssetPath, const std::string& refreshCost) = 0;
    virtual void UpdateRefreshButtonAvailability(bool hasResource) = 0;
    virtual void SetRefreshTime(const std::string& time) = 0;
    virtual void AddItem(const PlayerMerchantItem& item, const Merchant& merchant) = 0;
    /// False if no tile shows the item.
    virtual bool TryUpdateItem(const PlayerMerchantItem& item, bool hasResource, std::int64_t amount) = 0;
    /// Removes the tiles of items that are not in this stock.
    virtual void ReturnInvalidProductViews(const PlayerMerchant& stock) = 0;
    virtual void PlayPurchased(const Guid& itemId) = 0;
    virtual void ShowNotEnoughResourcesToBuyMessage(const std::string& message, const Guid& itemId) = 0;
    virtual void ShowNotEnoughResourcesToRefreshMessage(const std::string& message) = 0;
    virtual void ShowStockChangedMessage() = 0;
};

/// Sells one merchant's stock. Only one purchase, refresh or reload runs at a time.
class ShopMerchantCategoryPresenter : public std::enable_shared_from_this<ShopMerchantCategoryPresenter> {
public:
    static constexpr const char* NotEnoughResourcesMessage = "Not Enough Resources!";
    static constexpr float RefreshTimeThreshold = 30; // seconds between two updates of the restock timer

    ShopMerchantCategoryPresenter(MerchantService& merchantService, IResourceFacade& resourceFacade,
                                  const IDateTimeService& dateTimeService, ITimekeeperAdapter& timekeeper,
                                  InternetConnectionService& connection, IUiService& uiService,
                                  ISignalBusAdapter& signalBus, const ShopMerchantCategoryItemRefresher& itemRefresher)
        : _merchantService(merchantService), _resourceFacade(resourceFacade), _dateTimeService(dateTimeService),
          _timekeeper(timekeeper), _connection(connection), _uiService(uiService), _signalBus(signalBus),
          _itemRefresher(itemRefresher) {}

    /// Loads the stock of the merchant who takes that currency. Until then taps and ticks do nothing.
    Task<> Setup(Ref<IShopMerchantCategoryView> view, std::string resourceId);
    Task<> OnProductViewClicked(Guid itemId);
    Task<> OnRefreshButtonClicked();
    void OnUpdateTick();

private:
    /// Null unless the item is in the current stock and unsold.
    std::shared_ptr<PlayerMerchantItem> FindItemOnSale(const Guid& itemId) const;
    Task<bool> ShowConfirmationDialog(const PlayerMerchantItem& item) const;
    Task<> Buy(Guid itemId);
    bool CanAffordRefresh() const;
    bool IsRestockDue() const;
    /// Before the player pays: reads the stock again if its time is over, and returns whether it was.
    Task<bool> RestockIfDue();
    /// Reads the stock again although the player has not asked for it. A failure is only logged.
    Task<> Reload();
    void SetStock(PlayerMerchant stock);
    void ShowStock() const;
    void ShowRestockTime() const;

    MerchantService& _merchantService;
    IResourceFacade& _resourceFacade;
    const IDateTimeService& _dateTimeService;
    ITimekeeperAdapter& _timekeeper;
    InternetConnectionService& _connection;
    IUiService& _uiService;
    ISignalBusAdapter& _signalBus;
    const ShopMerchantCategoryItemRefresher& _itemRefresher;

    Ref<IShopMerchantCategoryView> _view;
    std::shared_ptr<const Merchant> _merchant; // null until the stock is loaded
    PlayerMerchant _playerMerchant;
    std::optional<Task<>> _reload;
    std::optional<TemporarySignalListener<PlayerResourceChangedSignal>> _balanceChanged;
    float _time = 0;
    bool _isBusy = false; // from a tap until its purchase or refresh has ended
};

} // namespace Korvane::Client
