/*
 * Fills a gacha tile from its blueprint and passes taps on to the purchase command.
 */
#include "client/store/gacha/ShopProductGachaPresenter.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/store/gacha/GachaProductClickedCommand.h"
#include "client/store/gacha/GachaRequirements.h"
#include "common/checks/Checks.h"

namespace Korvane::Client {

void ShopProductGachaPresenter::Setup(IShopProductGachaView& view, std::shared_ptr<GachaModel> gachaModel) {
    _gachaModel = VerifyNotNull(gachaModel, "gachaModel");
    const auto& gacha = *_gachaModel->Blueprint;
    view.SetTitle(gacha.Name);
    // A gacha without an icon of its own gets the premium chest.
    view.SetIcon(gacha.IconAssetPath.value_or("UI_Icon_Gacha_Chest_Premium"));
    view.SetCost(_resourceFacade.Get(gacha.Cost.ResourceId), gacha.Cost.Amount);
    // Read once per Setup, and after SetCost, because a lock replaces the price.
    if (const auto lockText = _requirements.GetLockText(gacha)) view.SetLocked(*lockText);
}

// The task is not awaited, so the tap returns while the purchase goes on.
void ShopProductGachaPresenter::OnClicked() const { _clickedCommand.ExecuteAsync(_gachaModel); }

} // namespace Korvane::Client
