#include "client/map/dungeon_info/DungeonInfoView.h"

namespace Korvane::Client {

void DungeonInfoView::InitializeInternal() {
    _presenter->Setup(*this);
    auto& start = *_startButtonResourceCostView;
    Listen(start.Clicked, [this] { _presenter->OnStartButtonClicked(); });
    Listen(start.CantAffordClicked, [this] { _presenter->OnStartButtonWhileCantAffordClicked(); });
    Listen(_enemyInfoButton->Clicked, [this] { _presenter->OnShowEnemyInfoClicked(); });
    RegisterCloseButton(*_closeButton);
}

void DungeonInfoView::SetRating(int rating) {
    for (int i = 0; i < std::ssize(_ratingIcons); ++i) _ratingIcons[i]->SetActive(i < rating);
}

void DungeonInfoView::SetDungeonCost(const ResourceModel& resource, int costAmount) {
    _startButtonResourceCostView->Set(resource, costAmount);
}

Task<> DungeonInfoView::ShowEnemyOnButton(std::string assetId) {
    co_await _enemyInfo->SetEnemyImage(std::move(assetId));
    _enemyInfoButtonIcon->texture = _enemyInfo->EnemyImage();
}

void DungeonInfoView::SetEnemy(const std::string& assetId, CharacterColor color) {
    ShowEnemyOnButton(assetId);
    _enemyInfo->SetElementIcon(color);
    _enemyInfo->SetElementalAdvantageText(color);
}

} // namespace Korvane::Client
