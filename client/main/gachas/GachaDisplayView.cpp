/*
 * Passes the configured gacha to the presenter and puts the answers on the tile and the panel.
 */
#include "client/main/gachas/GachaDisplayView.h"
#include "client/services/resources/ResourceAssets.h"

namespace Korvane::Client {

void GachaDisplayView::Initialize() {
    _presenter->Setup(*this, *_configuration);
    // Reads the panel's present state at each click, so no separate flag has to be kept in step.
    Listen(_infoButton->Clicked, [this] { _infoPanel->SetActive(!_infoPanel->active()); });
}

void GachaDisplayView::SetGacha(std::shared_ptr<GachaModel> gacha, const std::string& infoText) {
    _productView->Initialize(std::move(gacha));
    _infoText->text = infoText;
}

void GachaDisplayView::AddDropChance(const std::string& iconAssetPath, const std::string& text) {
    // Every chance gets its own copy of the template, placed under _dropChances in the order of
    // the calls.
    Copy(*_dropChanceTemplate, _dropChances).Setup(LoadResourceIcon(iconAssetPath), text);
}

} // namespace Korvane::Client
