#pragma once
#include "client/foundation/screens/UiState.h"
#include "common/json/Describe.h"
#include <vector>

namespace Korvane::Client {
struct IProduct;

enum class ShopCategoryId { BattlePass, Offers, Merchant, Gacha, Resources, DailyGift };
DESCRIBE_ENUM(ShopCategoryId, BattlePass, Offers, Merchant, Gacha, Resources, DailyGift)

/// Fired once for each shop screen, however it was closed.
struct ShopClosedSignal {};

struct ShopScreenState : UiState {
    std::vector<std::shared_ptr<const IProduct>> AdditionalProducts; // listed after the store's own
    std::shared_ptr<const IProduct> InitialProduct;                  // the tile to scroll to, if any
    ShopCategoryId InitialCategory = ShopCategoryId::BattlePass;     // scrolled to when there is no initial product
};

} // namespace Korvane::Client
