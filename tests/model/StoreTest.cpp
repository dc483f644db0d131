#include "common/json/Json.h"
#include "model/platform/Catalog2.h"
#include "model/resources/Resource.h"
#include <gtest/gtest.h>

using namespace Korvane::Model;

TEST(Resource, HasAPriceInEveryCurrency) {
    const auto priced = FromJson<Resource>(
        R"({"ExchangeRates":[{"ResourceId":"a","Cost":20},{"ResourceId":"b","Cost":3},{"ResourceId":"a","Cost":1}]})");
    EXPECT_EQ(priced.GetCostInCurrency("a"), 20);
    EXPECT_EQ(priced.GetCostInCurrency("c"), 1000);
    EXPECT_EQ(Resource().GetCostInCurrency("a"), 1000);
}

TEST(Wallet, CountsThePurchasesOfAProduct) {
    const auto wallet = FromJson<Payment::GetWalletResponse>(R"({
        "Consumables":[{"ProductId":"00000001-0000-0000-0000-000000000000","Id":"0000000a-0000-0000-0000-000000000000"},
                       {"ProductId":"00000002-0000-0000-0000-000000000000","Id":"0000000b-0000-0000-0000-000000000000"},
                       {"ProductId":"00000001-0000-0000-0000-000000000000","Id":"0000000c-0000-0000-0000-000000000000"}],
        "Transactions":[{"PurchaseId":"0000000a-0000-0000-0000-000000000000","Type":"PURCHASE"},
                        {"PurchaseId":"0000000a-0000-0000-0000-000000000000","Type":"PURCHASE"},
                        {"PurchaseId":"0000000a-0000-0000-0000-000000000000","Type":"CONSUME"},
                        {"PurchaseId":"0000000b-0000-0000-0000-000000000000","Type":"PURCHASE"},
                        {"PurchaseId":"0000000c-0000-0000-0000-000000000000","Type":"PURCHASE"}]})");
    Catalog2::VirtualProduct product;
    product.Id = AsGuid(std::int64_t(1));
    EXPECT_EQ(TimesConsumablePurchased(wallet, product), 3);
}
