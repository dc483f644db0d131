#include "app/gallery/GalleryWidgets.h"
#include "client/services/resources/ResourceAssets.h"
#include "model/store/Merchant.h"
#include <numeric>

namespace Korvane {
using namespace Client;

void GalleryWidgets::Started() {
    std::vector<int> numbers(10'000);
    std::iota(numbers.begin(), numbers.end(), 1);
    _list->SetContext({std::move(numbers)});

    _resources->Initialize([this](bool isOpen) { _log->SetLog(isOpen ? "The list opens." : "The list closes."); });
    for (const auto* hero :
         {"bram", "fenna", "mogga", "drubb", "tilly", "orlo", "jory", "grunda", "liss", "hedda", "ugmar", "ismene"})
        _resources->AddRewards(std::string("token_") + hero, "5");
    _xpBar->SetPercentage(0.7f);
    FillShop();
}

void GalleryWidgets::FillShop() {
    static constexpr struct {
        const char *icon, *name;
        int quantity, cost;
        bool isAffordable, isSold;
    } Stock[] = {{"ascension_color_red", "Red Yarn", 5, 250, true, false},
                 {"ascension_catalyst", "Golden Needle", 1, 900, false, false},
                 {"item_xp_potion", "Cocoa", 10, 300, true, true}};
    _shop->Initialize("Shop");
    const auto tiles = _shop->object().GetAllInChildren<ShopItemView>();
    for (std::size_t i = 0; i < std::min(tiles.size(), std::size(Stock)); ++i) {
        const auto& [icon, name, quantity, cost, isAffordable, isSold] = Stock[i];
        const auto item = std::make_shared<Model::PlayerMerchantItem>();
        item->Consumed = isSold;
        tiles[i]->SetItem(item, LoadResourceIcon(icon), name, quantity, cost, LoadResourceIcon("currency_soft"),
                          isAffordable, 3);
        tiles[i]->OnClick = [this, name](ShopItemView& tile, const auto&) {
            tile.SetState(true);
            _log->SetLog(std::string("You have bought ") + name + ".");
        };
    }
}

} // namespace Korvane
