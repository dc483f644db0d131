#pragma once
#include "client/platform/adapters/IBillingAdapter.h"

namespace Korvane::Client {
class IVantorService;

class BillingAdapter : public IBillingAdapter, public Service {
public:
    explicit BillingAdapter(const IVantorService& vantor) : _vantor(vantor) {}

    std::vector<Billing::IProduct> GetProducts() const override;
    Task<bool> RefreshCatalog() override;
    Task<Billing::IPurchaseInfo> PurchaseAsync(Guid virtualProductId) override;
    std::vector<Billing::IConsumable> GetConsumables() const override;
    Task<bool> RefreshPurchases() override;

private:
    Vantor::Billing& Store() const;
    static Task<bool> Refresh(Task<> refresh, std::string what);
    const IVantorService& _vantor;
};

} // namespace Korvane::Client
