#pragma once
#include "common/numbers/Guid.h"
#include <vector>

namespace Korvane::Client {
using namespace Common;

/// Remembers which offers the player has seen in the shop.
class IShopOfferPreferencesAdapter {
public:
    virtual ~IShopOfferPreferencesAdapter() = default;
    /// Unreadable entries are skipped.
    virtual std::vector<Guid> GetSeenShopOfferIds() const = 0;
    /// Replaces the stored ids.
    virtual void SaveSeenShopOfferIds(const std::vector<Guid>& ids) = 0;
};

class ShopOfferPreferencesAdapter : public IShopOfferPreferencesAdapter {
public:
    std::vector<Guid> GetSeenShopOfferIds() const override;
    void SaveSeenShopOfferIds(const std::vector<Guid>& ids) override;
};

} // namespace Korvane::Client
