/*
 * Gives the store its shared feedback: tile animations, the purchase sound and message, the
 * network error and the spinner. Both public forms of AcknowledgePurchase end in the private one
 * that takes a text, which plays the sound and places the message on the canvas. The services come
 * from the ServiceLocator, so they must be registered before a purchase is acknowledged.
 */
#include "client/store/shop/ShopFeedback.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/foundation/dialogs/MessageDialog.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/foundation/text/Presentation.h"
#include "client/foundation/time/InternetConnectionService.h"
#include "client/services/payment/PaymentService.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/widgets/messages/TextMessage.h"
#include "common/container/ServiceLocator.h"
#include "engine/animation/tween/Tween.h"
#include "engine/ui/Canvas.h"
#include <fmt/format.h>

namespace Korvane::Client {

// Ends running tweens first, so that a tile shown again isn't scaled by two at once. The delay
// grows with the sibling index: the tile at index 4 starts after 0.2 seconds and is done after
// 0.5. OutBack overshoots the full size a little before it settles.
void PopIn(SceneObject& tile) {
    KillTweens(tile);
    tile.scale = vec3(0);
    Tween::To(tile, &Transform::scale, vec3(1), 0.3, {.ease = Ease::OutBack, .delay = 0.05 * tile.SiblingIndex()});
}

void DropStamp(SceneObject& stamp) {
    KillTweens(stamp);
    stamp.SetActive(true);
    // Starts at 2.6 times its size and invisible. The fade takes 0.12 seconds and the fall 0.22,
    // so the stamp is opaque before it lands, and InCubic makes it fastest at the end.
    stamp.scale = vec3(2.6f);
    stamp.alpha = 0;
    Tween::To(stamp, &Transform::scale, vec3(1), 0.22, {.ease = Ease::InCubic});
    Tween::To(stamp, &SceneObject::alpha, 1.f, 0.12);
}

void PlayPurchaseSound() { AudioWrapper::Instance().PostEvent("UI_Shop_Purchase"); }

/// The text appears below the balances that count up, where it covers no goods.
static void AcknowledgePurchase(std::string message) {
    constexpr float DistanceFromTop = 200;
    PlayPurchaseSound();
    auto& canvas = ServiceLocator<IUiService>::Service().UiCanvas().object();
    // The point is in the canvas's own coordinates, centred at x = 0: with an upper edge at y =
    // 540 the text appears at y = 340, converted to world space.
    ServiceLocator<TextMessageFactory>::Service().Create(
        canvas, std::move(message), canvas.ToWorld(vec3(0, canvas.rect().max().y - DistanceFromTop, 0)));
}

void AcknowledgePurchase(const std::vector<Model::ResourceQuantity>& goods) {
    constexpr int GoodsInALine = 3;
    auto& resources = ServiceLocator<IResourceFacade>::Service();
    std::string message;
    for (int index = 0; const auto& [id, quantity] : goods) {
        // The separator goes before an item, so none trails at the end. Four goods give three on
        // the first line, and index 3 puts ",\n" before the fourth.
        if (index > 0) message += index % GoodsInALine == 0 ? ",\n" : ", ";
        message += fmt::format("{} × {}", ToPresentation(quantity), resources.Get(id).Blueprint->Name);
        ++index;
    }
    AcknowledgePurchase(std::move(message));
}

void AcknowledgePurchase(const IProduct& product) {
    // Without a list of resources there is nothing to count, so the message names the product
    // itself.
    if (product.Resources.empty()) return AcknowledgePurchase(product.Name + " is yours!");
    std::vector<Model::ResourceQuantity> goods;
    for (const auto& [id, amount] : product.Resources) goods.push_back({id, int(amount)});
    AcknowledgePurchase(goods);
}

void ShowNetworkErrorPopup(IUiService& uiService) {
    uiService.CreateAndShow(UiId::MessageDialog, MessageDialogState{.Message = "Network Error!"});
}

// NOLINTNEXTLINE(*-reference-coroutine-parameters): services live as long as the app
Task<std::shared_ptr<UiBaseDisplay>> ShowSpinnerIfOnline(InternetConnectionService& connection, IUiService& uiService) {
    // Created before the check, so that it also covers the wait for the connection. On success it
    // passes to the caller; otherwise it goes before the error popup opens.
    auto spinner = std::make_shared<UiBaseDisplay>(UiId::ShortSpinnerOverlay);
    if (co_await connection.CheckInternetConnection()) co_return spinner;
    spinner.reset();
    ShowNetworkErrorPopup(uiService);
    co_return nullptr;
}

std::string ToCountdown(TimeSpan remaining) { return ToPresentation(remaining, {TimeUnit::Hour, TimeUnit::Minute}); }

} // namespace Korvane::Client
