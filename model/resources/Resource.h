#pragma once
#include "model/Records.h"
#include <boost/json/fwd.hpp>

namespace Common {
struct JsonLocation;
template <class T> struct JsonCodec;
} // namespace Common

namespace Korvane::Model {

/// The resource ids that the code refers to.
namespace ResourceIds {
inline constexpr const char *SoftCurrency = "currency_soft", *HardCurrency = "currency_hard",
                            *PlayerExperience = "collectable_player_xp", *CampaignEnergy = "energy_campaign";
}

enum class ResourceRarity { Great, Rare, Epic, Legendary };
DESCRIBE_ENUM(ResourceRarity, Great, Rare, Epic, Legendary)
enum class Periodicity { Monthly, Daily, Hourly };
DESCRIBE_ENUM(Periodicity, Monthly, Daily, Hourly)

struct ExchangeRate {
    std::string ResourceId;
    int Cost = 0;
};
BOOST_DESCRIBE_STRUCT(ExchangeRate, (), (ResourceId, Cost))

/// A countable resource: a currency, energy, tokens or material.
struct Resource : RepositoryItemBase<std::string> {
    std::string Name, Description, IconAssetPath;
    ResourceRarity Rarity{};
    std::int64_t RechargeRate = 0;        // minutes per step; does not recharge when 0 or less
    std::int64_t RechargeAmount = 0;      // per step
    std::int64_t DefaultCap = 0;          // none when 0 or less
    std::optional<Periodicity> ResetRate; // how often the balance resets to 0
    std::optional<std::vector<ExchangeRate>> ExchangeRates;

    /// The unit price in another resource.
    int GetCostInCurrency(std::string_view currencyResourceId) const;
};
BOOST_DESCRIBE_STRUCT(Resource, (RepositoryItemBase<std::string>),
                      (Name, Description, IconAssetPath, Rarity, RechargeRate, RechargeAmount, DefaultCap, ResetRate,
                       ExchangeRates))

struct ResourceQuantity {
    std::string ResourceId;
    int Quantity = 0;
    bool operator==(const ResourceQuantity&) const = default;
};
BOOST_DESCRIBE_STRUCT(ResourceQuantity, (), (ResourceId, Quantity))

/// A player's balance of one resource.
struct PlayerResource : RepositoryItemBase<Guid> {
    Guid PlayerId;
    std::string ResourceId;
    std::int64_t Amount = 0;
    std::optional<DateTime> LastRecharge;
};
BOOST_DESCRIBE_STRUCT(PlayerResource, (RepositoryItemBase<Guid>), (PlayerId, ResourceId, Amount, LastRecharge))

/// The time from which the next recharge step is counted.
DateTime LastRecharged(const PlayerResource& balance);

struct PlayerResourceConfig {
    static constexpr const char* ConfigKey = "PlayerResourcesConfig";
    std::string SoftCurrencyResourceId, PlayerExperienceResourceId, XpPotionResourceId;
};
BOOST_DESCRIBE_STRUCT(PlayerResourceConfig, (),
                      (SoftCurrencyResourceId, PlayerExperienceResourceId, XpPotionResourceId))

} // namespace Korvane::Model

/// Authored files may also use the short form `{ "currency_soft": 200 }`.
template <> struct Common::JsonCodec<Korvane::Model::ResourceQuantity> {
    static void Read(const boost::json::value& from, Korvane::Model::ResourceQuantity& to,
                     const JsonLocation& location);
    static bool Write(const Korvane::Model::ResourceQuantity& from, boost::json::value& to);
};
