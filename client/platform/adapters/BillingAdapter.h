#pragma once
#include "client/platform/adapters/IBillingAdapter.h"
#include "common/tasks/Waits.h"

namespace Korvane::Client {
class IVantorService;

/// The store fails an operation that begins during another, so each waits here for the one before it.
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
    Task<bool> Refresh(Task<> (Vantor::Billing::*start)(), std::string what);
    bool IsBusy() const { return _operation && !_operation->state->done; }

    const IVantorService& _vantor;
    std::optional<AnyTask> _operation; // the latest
};

} // namespace Korvane::Client
