#pragma once
#include "client/services/shop/ShopScreenState.h"

namespace Korvane::Client {
class IUiService;
class PurchaseService;
enum class UiId;
struct GlobalStateService;
struct PurchaseModel;

/// Opens the screen on which the player gets more of a resource: the shop or the refill dialog.
class RefillButtonClickedCommand {
public:
    RefillButtonClickedCommand(GlobalStateService& globalState, const PurchaseService& purchases, IUiService& uiService)
        : _globalStateService(globalState), _purchaseService(purchases), _uiService(uiService) {}

    /// The category counts only for the shop. The refill dialog needs an exchange that sells the resource.
    void Execute(const std::string& resourceId, UiId targetUi,
                 ShopCategoryId shopCategoryId = ShopCategoryId::Resources) const;
    /// Opens the refill dialog after a tap on a price that the player can't pay. If no exchange sells the resource, it
    /// only says that there isn't enough.
    void OfferRefill(const std::string& resourceId) const;
    /// Null when no exchange sells it.
    std::shared_ptr<PurchaseModel> GetPurchaseModel(const std::string& resourceId) const;

private:
    GlobalStateService& _globalStateService;
    const PurchaseService& _purchaseService;
    IUiService& _uiService;
};

} // namespace Korvane::Client
