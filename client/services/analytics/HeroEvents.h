#pragma once
#include "client/platform/analytics/AnalyticsEventSource.h"
#include <optional>
#include <string>

namespace Korvane::Client {

// Analytics events. Their fields, in this order, are the parameters that are sent.

/// Fields that are missing from the game data, or that need an unlocked hero, stay unset.
struct HeroEvent {
    std::optional<std::string> ActiveAbility, Category, Details;
    int HeroLevel = 0;
    std::optional<std::string> Id;
    int Tier = 0;
    std::optional<std::string> Type;
    int Star = 0, Value = 0;
    std::optional<int> AbilityLevel;
    std::optional<std::string> Context;
    AnalyticsEventSource Source{};
};
BOOST_DESCRIBE_STRUCT(HeroEvent, (),
                      (ActiveAbility, Category, Details, HeroLevel, Id, Tier, Type, Star, Value, AbilityLevel, Context,
                       Source))

struct PlayerStateChangedEvent {
    int Id = 0; // the new level
    AnalyticsEventSource Details{};
};
BOOST_DESCRIBE_STRUCT(PlayerStateChangedEvent, (), (Id, Details))

} // namespace Korvane::Client
