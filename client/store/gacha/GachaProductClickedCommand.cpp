/*
 * Runs the purchase of a gacha from the tap to the rewards. ExecuteAsync goes through the lock
 * check, the confirmation, the balance check and the spinner in that order, and sends the purchase
 * only after all four. _isRunning spans these steps, so a second call in the meantime ends at
 * once.
 */
#include "client/store/gacha/GachaProductClickedCommand.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/foundation/dialogs/GenericDialog.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/heroes/rewards/RewardsViewState.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/store/gacha/GachaRequirements.h"
#include "client/store/shop/ShopFeedback.h"
#include "client/store/shop/confirmation/ShopOfferConfirmationDialogView.h"
#include "common/checks/Checks.h"
#include "common/tasks/ScopedFlag.h"

namespace Korvane::Client {

Task<> GachaProductClickedCommand::ExecuteAsync(std::shared_ptr<GachaModel> gacha) {
    const auto blueprint = VerifyNotNull(gacha, "gacha")->Blueprint;
    if (_requirements.GetLockText(*blueprint) || _isRunning) co_return;
    const ScopedFlag running(_isRunning);

    if (!co_await VerifyPurchaseAsync(gacha)) co_return;
    // Checked after the confirmation: a player with 80 who confirms a price of 100 gets the
    // message, and no purchase is sent.
    if (!_resourceFacade.CanWithdraw(blueprint->Cost.ResourceId, blueprint->Cost.Amount))
        co_return CreateNotEnoughResourcesMessage();

    auto spinner = co_await ShowSpinnerIfOnline(_connection, _uiService);
    if (!spinner) co_return;
    auto rewards = co_await _gachaService.PurchaseGachaAsync(gacha);
    spinner.reset();
    // Not awaited, so _isRunning clears without waiting for the rewards screen to close.
    ShowRewards(blueprint->Id, std::move(rewards));
}

// Hands back the dialog's task without awaiting it; the pointer held by ExecuteAsync keeps the
// model alive meanwhile.
Task<bool> GachaProductClickedCommand::VerifyPurchaseAsync(std::shared_ptr<GachaModel> gacha) {
    return _uiService.CreateAndShow<ShopOfferConfirmationDialogView>(UiId::PurchaseConfirmationDialog)
        .ShowAsync(*gacha);
}

void GachaProductClickedCommand::CreateNotEnoughResourcesMessage() {
    const Callback close{Callback::NoOwner(), [this] { _uiService.CloseCurrent(); }};
    _uiService.CreateAndShow(
        UiId::GenericDialog,
        GenericDialogUiState{.HeaderText = "Find resources playing dungeons or find sweet deals in the shop!",
                             .ButtonsData = {{"OK", close}}});
}

// Takes its arguments by value, because the locals of ExecuteAsync are gone while the screen is
// still open.
Task<> GachaProductClickedCommand::ShowRewards(std::string gachaId, std::vector<ResourceQuantity> rewards) {
    AudioWrapper::Instance().PostEvent("UI_Shop_Door");
    // The rewards are not moved, since RewardsSeen passes them on after the screen has closed.
    const RewardsViewState state{.Rewards = rewards, .ShowChest = true, .GachaId = std::move(gachaId)};
    co_await _uiService.CreateAndShow(UiId::RewardsScreen, state).Closed();
    RewardsSeen(rewards);
}

} // namespace Korvane::Client
