/*
 * Models a player's wallet and the exchange that consumes a purchase from it. The wallet keeps
 * purchases in three lists by kind, all built on the shared Product fields, and keeps their
 * transactions in one flat list beside them. A transaction points back to its purchase by id, so a
 * purchase's history has to be gathered by searching that list. Consuming a purchase returns a
 * wallet along with the status.
 */
#pragma once
#include "model/Records.h"

namespace Korvane::Model::Catalog2 {
// A forward declaration is enough for the reference parameter below. Including Catalog2.h instead
// would make the two headers include each other.
struct VirtualProduct;
}

/// Players' real-money purchases.
namespace Korvane::Model::Payment {

enum class ConsumeProductStatus { OK, ALREADY_CONSUMED, ITEM_NOT_FOUND, INSUFFICIENT_ITEMS, NOT_CONSUMABLE };
DESCRIBE_ENUM(ConsumeProductStatus, OK, ALREADY_CONSUMED, ITEM_NOT_FOUND, INSUFFICIENT_ITEMS, NOT_CONSUMABLE)
enum class ProductState { AVAILABLE, CONSUMED, EXPIRED, CANCELLED, ACQUIRED };
DESCRIBE_ENUM(ProductState, AVAILABLE, CONSUMED, EXPIRED, CANCELLED, ACQUIRED)
enum class ProductType { CONSUMABLE, NON_CONSUMABLE, SUBSCRIPTION };
DESCRIBE_ENUM(ProductType, CONSUMABLE, NON_CONSUMABLE, SUBSCRIPTION)
enum class Store { GOOGLEPLAY, ITUNES, AMAZON, MICROSOFT, SIMULATOR };
DESCRIBE_ENUM(Store, GOOGLEPLAY, ITUNES, AMAZON, MICROSOFT, SIMULATOR)
enum class TransactionType {
    // The first enumerator is what a value-initialized transaction starts with, so a Transaction
    // whose Type was not filled in looks like a purchase.
    PURCHASE,
    DONATE,
    CONSUME,
    RESTORE,
    CANCEL,
    DELETE,
    MIGRATE,
    ACQUIRE,
    SUBSCRIPTION_UPDATE
};
DESCRIBE_ENUM(TransactionType, PURCHASE, DONATE, CONSUME, RESTORE, CANCEL, DELETE, MIGRATE, ACQUIRE,
              SUBSCRIPTION_UPDATE)

struct Price {
    std::string Currency;
    // A whole number. Its unit is not expressed in the type, so do not mix it with amounts from
    // elsewhere without checking.
    int Value = 0;
};
BOOST_DESCRIBE_STRUCT(Price, (), (Currency, Value))

struct Item {
    int Amount = 0, Used = 0;
    std::string Name;
};
BOOST_DESCRIBE_STRUCT(Item, (), (Amount, Used, Name))

/// One purchase of a product.
struct Product {
    Guid StoreProductId;
    // The type is qualified because the field named Price, declared below, takes over the plain
    // name in this struct.
    Payment::Price UsdPrice;
    std::string ReceiptId, StoreProductName;
    Payment::Price Price;
    std::string StoreId, ProductName;
    // Starts as AVAILABLE, the first enumerator. Type and Store likewise start as CONSUMABLE and
    // GOOGLEPLAY, so these defaults do not show that a value is unknown.
    ProductState State{};
    std::int64_t Created = 0, Purchased = 0;
    std::string OriginalStoreId;
    ProductType Type{};
    Payment::Store Store{};
    // The id of the catalog's virtual product, shared by repeated purchases of it. It does not
    // identify the purchase itself.
    Guid ProductId;
};
BOOST_DESCRIBE_STRUCT(Product, (),
                      (StoreProductId, UsdPrice, ReceiptId, StoreProductName, Price, StoreId, ProductName, State,
                       Created, Purchased, OriginalStoreId, Type, Store, ProductId))

struct Consumable : Product {
    std::vector<Item> Items;
    // Identifies this purchase; Transaction::PurchaseId refers to it.
    Guid Id;
};
// Naming Product as a base makes the inherited fields part of the description. Without it, generic
// code would see only Items and Id.
BOOST_DESCRIBE_STRUCT(Consumable, (Product), (Items, Id))

struct NonConsumable : Product {
    // Text here, whereas a consumable's id is a Guid.
    std::string Id;
};
BOOST_DESCRIBE_STRUCT(NonConsumable, (Product), (Id))

struct Period {
    std::string Start, End;
};
BOOST_DESCRIBE_STRUCT(Period, (), (Start, End))

struct PeriodInfo {
    std::string StoreId, ReceiptId;
    Payment::Price UsdPrice, Price;
    std::string Created;
    Payment::Period Period;
    // State and Purchased are plain text here, unlike the enum and the integer of the same names
    // in Product, so the two cannot be compared directly.
    std::string State, Purchased, OriginalStoreId, Id;
};
BOOST_DESCRIBE_STRUCT(PeriodInfo, (),
                      (StoreId, ReceiptId, UsdPrice, Price, Created, Period, State, Purchased, OriginalStoreId, Id))

struct Subscription : Product {
    std::vector<PeriodInfo> Periods;
};
BOOST_DESCRIBE_STRUCT(Subscription, (Product), (Periods))

struct Transaction {
    std::int64_t Created = 0;
    TransactionType Type{};
    std::string AuthorEmail;
    Guid PurchaseId;
    std::string Data;
    Guid Id;
};
BOOST_DESCRIBE_STRUCT(Transaction, (), (Created, Type, AuthorEmail, PurchaseId, Data, Id))

struct Wallet {
    std::vector<NonConsumable> NonConsumables;
    std::vector<Consumable> Consumables;
    std::vector<Transaction> Transactions;
    std::vector<Subscription> Subscriptions;
};
BOOST_DESCRIBE_STRUCT(Wallet, (), (NonConsumables, Consumables, Transactions, Subscriptions))
using GetWalletResponse = Wallet;

/// How often the player has bought the product.
int TimesConsumablePurchased(const GetWalletResponse& wallet, const Catalog2::VirtualProduct& product);

struct ConsumeProductRequest {
    Guid PurchaseId;
    std::optional<std::string> Item; // absent: the whole purchase
    std::optional<int> Count;
};
BOOST_DESCRIBE_STRUCT(ConsumeProductRequest, (), (PurchaseId, Item, Count))

struct ConsumedItem {
    std::string Item;
    int Amount = 0;
};
BOOST_DESCRIBE_STRUCT(ConsumedItem, (), (Item, Amount))

struct ConsumeProductResponse {
    // Starts as OK, the first enumerator, so a response that was never filled in reads as a
    // success.
    ConsumeProductStatus Status{};
    Payment::Wallet Wallet;
    std::vector<ConsumedItem> ConsumedItems;
    std::string ErrorReason;
};
BOOST_DESCRIBE_STRUCT(ConsumeProductResponse, (), (Status, Wallet, ConsumedItems, ErrorReason))

} // namespace Korvane::Model::Payment
