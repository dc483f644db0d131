/*
 * Derives a player's purchase count for a catalog product by joining the wallet's consumables with
 * its transactions.
 */
#include "model/platform/Payment.h"
#include "model/platform/Catalog2.h"
#include <algorithm>

namespace Korvane::Model::Payment {

int TimesConsumablePurchased(const GetWalletResponse& wallet, const Catalog2::VirtualProduct& product) {
    int times = 0;
    for (const auto& purchase : wallet.Consumables)
        if (purchase.ProductId == product.Id)
            times += int(std::ranges::count_if(wallet.Transactions, [&](const auto& transaction) {
                // Transactions are counted, not wallet entries: a matching entry with two PURCHASE
                // transactions adds 2, and one with none adds 0.
                return transaction.PurchaseId == purchase.Id && transaction.Type == TransactionType::PURCHASE;
            }));
    return times;
}

} // namespace Korvane::Model::Payment
