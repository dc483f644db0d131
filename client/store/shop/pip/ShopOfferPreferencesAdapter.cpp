#include "client/store/shop/pip/ShopOfferPreferencesAdapter.h"
#include "engine/device/Preferences.h"
#include <ranges>

namespace Korvane::Client {

static constexpr const char* SeenShopOfferIdsKey = "SeenShopOfferIds";

std::vector<Guid> ShopOfferPreferencesAdapter::GetSeenShopOfferIds() const {
    const auto text = Engine::Preferences::Text(SeenShopOfferIdsKey);
    std::vector<Guid> ids;
    for (const auto entry : std::views::split(text, ';'))
        if (const auto id = Guid::TryParse(std::string_view(entry.begin(), entry.end()))) ids.push_back(*id);
    return ids;
}

void ShopOfferPreferencesAdapter::SaveSeenShopOfferIds(const std::vector<Guid>& ids) {
    std::string text;
    for (const auto& id : ids) text += (text.empty() ? "" : ";") + id.ToString();
    Engine::Preferences::Set(SeenShopOfferIdsKey, text);
}

} // namespace Korvane::Client
