#include "client/map/preparation/BattlePreparationReadyButton.h"
#include "client/services/dungeons/DungeonService.h"
#include "client/services/resources/IResourceFacade.h"

namespace Korvane::Client {

void BattlePreparationReadyButton::Construct(IResourceFacade& resourceFacade, ISignalBusAdapter& signalBus) {
    _resourceFacade = &resourceFacade;
    _signalBus = &signalBus;
}

void BattlePreparationReadyButton::Initialize(std::function<void()> clicked) {
    _clicked = _button->Clicked.Subscribe(std::move(clicked));
    _resourceChanged.emplace(*_signalBus, [this](auto&) { UpdateState(); });
}

void BattlePreparationReadyButton::Terminate() {
    _clicked.End();
    _requirementsChanged.clear();
    _resourceChanged.reset();
}

void BattlePreparationReadyButton::Set(std::shared_ptr<const DungeonModel> dungeon) {
    _dungeon = std::move(dungeon);
    _requirementsChanged.clear();
    for (const auto& set : _dungeon->Requirements)
        _requirementsChanged.push_back(set->IsFulfilled.Changed.Subscribe([this](bool, bool) { UpdateState(); }));
    const auto& cost = _dungeon->Blueprint->Cost;
    _dungeonCostView->Set(_resourceFacade->Get(cost.ResourceId), cost.ResourceAmount);
    UpdateState();
}

void BattlePreparationReadyButton::Lock(const std::string& key) {
    _locks.insert(key);
    UpdateState();
}

void BattlePreparationReadyButton::Unlock(const std::string& key) {
    _locks.erase(key);
    UpdateState();
}

void BattlePreparationReadyButton::UpdateState() const {
    if (!_dungeon) return;
    const auto& cost = _dungeon->Blueprint->Cost;
    _button->interactable =
        _resourceFacade->CanWithdraw(cost.ResourceId, cost.ResourceAmount) && _dungeon->CanEnter() && _locks.empty();
    _disabledOverlay->SetActive(!_button->interactable);
}

} // namespace Korvane::Client
