#include "client/main/gachas/GachasMainScreen.h"
#include "client/heroes/resources/IResourceFacade.h"
#include "client/store/gacha/GachaProductClickedCommand.h"
#include "client/store/shop/ShopFeedback.h"

namespace Korvane::Client {

void GachasMainScreen::Construct(GachaProductClickedCommand& clickedCommand, IResourceFacade& resources) {
    _clickedCommand = &clickedCommand;
    _resourceFacade = &resources;
}

void GachasMainScreen::InitializeInternal() {
    RegisterCloseButton(*_backButton);
    RegisterHomeButton(*_homeButton);
    for (const auto& gacha : _gachas) gacha->Initialize();
    _resultRow->Initialize(_itemAssets);
    Listen(_clickedCommand->RewardsSeen, [this](const auto& rewards) { ShowTokensWon(rewards); });
    SetFullscreenPopupAudio("Gachas");
}

void GachasMainScreen::Terminate() {
    SetFullscreenPopupAudio("");
    UiBase::Terminate();
}

void GachasMainScreen::ShowTokensWon(const std::vector<ResourceQuantity>& rewards) {
    _resultRow->object().SetActive(false);
    for (const auto& [id, quantity] : rewards) {
        const auto resource = _resourceFacade->Get(id).Blueprint;
        if (!IsHeroToken(*resource)) continue;
        _resultRow->object().SetActive(true);
        _resultRow->Initialize(GachaReward{quantity, resource});
        return PopIn(_resultRow->object());
    }
}

} // namespace Korvane::Client
