/*
 * Starts the gacha displays and shows the hero tokens won in a draw. The result row gets its
 * assets before the presenter is initialised, so they are in place when the first tokens are
 * reported.
 */
#include "client/main/gachas/GachasMainScreen.h"
#include "client/presentation/audio/AudioEventArgs.h"
#include "client/store/shop/ShopFeedback.h"

namespace Korvane::Client {

void GachasMainScreen::InitializeInternal() {
    RegisterCloseButton(*_backButton);
    RegisterHomeButton(*_homeButton);
    for (const auto& gacha : _gachas) gacha->Initialize();
    _resultRow->Initialize(_itemAssets);
    _presenter->Initialize(*this);
    PostFullscreenPopupAudioEvent("Gachas");
}

void GachasMainScreen::Terminate() {
    PostFullscreenPopupAudioEvent("");
    // The override replaces the base method, so the base's own work on closing has to be called
    // explicitly.
    UiBase::Terminate();
}

void GachasMainScreen::SetTokensWon(const std::optional<GachaReward>& tokens) {
    if (object().destroyed()) return; // the home button closes the rewards and this screen together
    // Also hides the row of an earlier draw when the new one brought no tokens.
    _resultRow->object().SetActive(tokens.has_value());
    if (!tokens) return;
    _resultRow->Initialize(*tokens);
    // Comes after the row is active and filled, so that it pops in with the new tokens.
    PopIn(_resultRow->object());
}

} // namespace Korvane::Client
