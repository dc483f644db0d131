/*
 * Holds the catalog as the platform returns it: a response lists virtual products, and each of
 * these can carry one store-specific Product per store, which in turn wraps the store's own
 * StoreProduct with its default price. Prices reuse the payment type, so this header includes
 * Payment.h, which can therefore only forward-declare VirtualProduct.
 */
#pragma once
#include "model/platform/Payment.h"

/// The platform's product catalog.
namespace Korvane::Model::Catalog2 {

using Payment::Price;

struct StoreProduct {
    std::string Status, Json, SubscriptionGroupName, Type, Id;
    Price DefaultPrice;
};
BOOST_DESCRIBE_STRUCT(StoreProduct, (), (Status, Json, SubscriptionGroupName, Type, Id, DefaultPrice))

struct Product {
    std::string Name, Created, LastModified;
    // Qualified because the field has the same name as its type.
    Catalog2::StoreProduct StoreProduct;
    std::string SubscriptionGroupName, StoreType, Type, Id;
};
BOOST_DESCRIBE_STRUCT(Product, (),
                      (Name, Created, LastModified, StoreProduct, SubscriptionGroupName, StoreType, Type, Id))

struct Property {
    std::string Type, Id, Value, Name;
};
BOOST_DESCRIBE_STRUCT(Property, (), (Type, Id, Value, Name))

/// A product of the game, with its counterpart in each store.
struct VirtualProduct {
    // A separate identifier from Id below, which is the one that purchases are matched by.
    std::string VantorCatalogProductId;
    // The three store counterparts are independent of each other. Check the optional before
    // reading one, since a product may be missing from a store.
    std::optional<Product> SimulatorStoreProduct;
    std::string Name, Created;
    bool Enabled = false;
    std::optional<Product> ITunesStoreProduct;
    std::vector<Property> Properties;
    std::vector<std::string> RuleIds;
    std::optional<Product> GooglePlayStoreProduct;
    bool Charity = false;
    std::string Type;
    // TimesConsumablePurchased compares this with the ProductId of the purchases in a wallet.
    Guid Id;
    std::string Description;
};
BOOST_DESCRIBE_STRUCT(VirtualProduct, (),
                      (VantorCatalogProductId, SimulatorStoreProduct, Name, Created, Enabled, ITunesStoreProduct,
                       Properties, RuleIds, GooglePlayStoreProduct, Charity, Type, Id, Description))

struct GetCatalogResponse {
    std::vector<VirtualProduct> VirtualProducts;
};
BOOST_DESCRIBE_STRUCT(GetCatalogResponse, (), (VirtualProducts))

} // namespace Korvane::Model::Catalog2
