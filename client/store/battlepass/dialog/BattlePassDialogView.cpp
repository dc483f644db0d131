#include "client/store/battlepass/dialog/BattlePassDialogView.h"
#include "common/events/SignalBus.h"
#include "engine/ui/Layout.h"

namespace Korvane::Client {

void BattlePassDialogView::Construct(std::shared_ptr<BattlePassDialogPresenter> presenter,
                                     const BattlePassListItemViewFactory& listItemViewFactory,
                                     ISignalBusAdapter& signalBusAdapter) {
    _presenter = std::move(presenter);
    _listItemViewFactory = &listItemViewFactory;
    _signalBusAdapter = &signalBusAdapter;
}

void BattlePassDialogView::Initialize(const std::string& originLocation) {
    RegisterCloseButton(*_closeButton);
    RegisterHomeButton(*_homeButton);
    Listen(_activateButton->Clicked, [this] { _presenter->ActivateBattlePass(); });
    _presenter->Setup({*this, *this}, originLocation);
}

void BattlePassDialogView::Terminate() {
    if (object().destroyed()) return;
    CatchAndLog("closing the battle pass", [this] { _signalBusAdapter->Fire(BattlePassClosedSignal()); });
    UiBase::Terminate();
}

void BattlePassDialogView::Updated() {
    _presenter->OnUpdateTick();
    const float progress = std::clamp(_viewPort->positionX(), 0.f, 1.f);
    _sunrise->alpha = progress;
    _sun->position.y = progress * _sunRiseHeight;
}

void BattlePassDialogView::SetTiers(const std::vector<BattlePassListItemData>& tiers) {
    for (; _listItems.size() > tiers.size(); _listItems.pop_back()) _listItems.back()->object().Destroy();
    for (const auto& tier : tiers) {
        if (tier.Index < std::ssize(_listItems))
            _listItems[tier.Index]->Initialize(tier);
        else
            _listItems.emplace_back(_listItemViewFactory->Create(*_contentRect, tier));
    }
}

void BattlePassDialogView::ScrollTo(int index) {
    if (_listItems.empty()) return;
    UpdateLayout(object());
    const float end = std::max(0.f, _contentRect->rect().size.x - _viewPort->object().rect().size.x);
    _contentRect->position.x = -std::min(_listItems.front()->object().size.x * float(index), end);
}

} // namespace Korvane::Client
