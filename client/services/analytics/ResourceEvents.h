/*
 * Defines the events for changes of currencies, items and hero tokens, together with the enums
 * they share. Each struct is described for reflection, so its member list must be kept in step
 * with its fields, in the same order.
 */
#pragma once
#include "client/platform/analytics/AnalyticsEventSource.h"
#include <cstdint>
#include <optional>
#include <string>

namespace Korvane::Client {

// Analytics events. Their fields, in this order, are the parameters that are sent.

enum class ResourceChangeType { Gained, Spent };
DESCRIBE_ENUM(ResourceChangeType, Gained, Spent)

/// The purpose of a balance change.
enum class CurrencyChangedCategory { None, HeroUpgrade };
DESCRIBE_ENUM(CurrencyChangedCategory, None, HeroUpgrade)

struct CurrencyChangedEvent {
    CurrencyChangedCategory Category{};
    ResourceChangeType ChangeType{};
    std::string Type;
    // The size of the change without a sign; `ChangeType` tells whether it was gained or spent.
    std::int64_t Value = 0;
    AnalyticsEventSource Source{};
};
BOOST_DESCRIBE_STRUCT(CurrencyChangedEvent, (), (Category, ChangeType, Type, Value, Source))

struct ItemChangedEvent {
    // `ResourceAnalytics` leaves this and `Details` unset.
    std::optional<std::string> Tier;
    CurrencyChangedCategory Category{};
    ResourceChangeType ChangeType{};
    std::int64_t Value = 0;
    // Holds the blueprint's name, while `Id` holds its id.
    std::string Type;
    AnalyticsEventSource Source{};
    std::string Id;
    std::optional<std::string> Details;
};
BOOST_DESCRIBE_STRUCT(ItemChangedEvent, (), (Tier, Category, ChangeType, Value, Type, Source, Id, Details))

struct TokenChangedEvent {
    std::string Id;
    ResourceChangeType ChangeType{};
    AnalyticsEventSource Source{};
    // `HeroAnalytics` sends the fixed text "hero_token" here, so the token itself is told apart by
    // `Id`.
    std::string Type;
    std::int64_t Value = 0;
};
BOOST_DESCRIBE_STRUCT(TokenChangedEvent, (), (Id, ChangeType, Source, Type, Value))

} // namespace Korvane::Client
