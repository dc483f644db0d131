#include "client/heroes/rewards/RewardsView.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/heroes/rewards/items/HighlightedRewardItemView.h"
#include "client/heroes/rewards/items/RewardItemFactory.h"
#include "client/presentation/rewards/ChestView.h"

namespace Korvane::Client {

void RewardsView::Construct(RewardItemFactory& itemFactory, HighlightedRewardItemViewFactory& highlightedItemFactory,
                            std::shared_ptr<RewardsPresenter> presenter) {
    _itemFactory = &itemFactory;
    _highlightedRewardItemViewFactory = &highlightedItemFactory;
    _presenter = std::move(presenter);
}

void RewardsView::InitializeInternal() {
    RegisterCloseButton(*_closeButton);
    Listen(_skipButton->Clicked, [this] { _presenter->EndHighlightRewardsSequence(); });
    Listen(_highlightedRewardButton->Clicked, [this] { _presenter->Step(); });
    if (const auto* furniture = _openedFurniture.Get(State().GachaId)) {
        _openedParcel->SetActive(false);
        (*furniture)->SetActive(true);
    }
    _presenter->Setup(*this, State());
}

void RewardsView::Terminate() {
    if (object().destroyed()) return;
    CatchAndLog("closing the rewards", [this] { _presenter->Dispose(); });
    _photoStudioView->Terminate();
    UiBase::Terminate();
}

void RewardsView::AddItem(const std::string& iconPath, int amount, ResourceRarity rarity) {
    _emptyInfo->SetActive(false);
    _container->AddItem(_itemFactory->Create(iconPath, rarity, amount));
}

void RewardsView::HighlightReward(const ResourceModel& resource, int amount) {
    _highlightedRewardItemViewFactory->Create(*_highlightedRewardAnchor, resource, amount);
    AudioWrapper::Instance().PostEvent("UI_Reward");
}

void RewardsView::DestroyHighlightedReward() {
    for (auto& item : _highlightedRewardAnchor->children()) item.Destroy();
}

void RewardsView::SetHighlightRewardUIEnabled(bool enabled) {
    _skipButton->object().SetActive(enabled);
    _counter->SetActive(enabled);
    _highlightedRewardAnchor->SetActive(enabled);
}

void RewardsView::SetHighlightedRewardButtonEnabled(bool enabled) {
    _highlightedRewardButton->object().SetActive(enabled);
}

void RewardsView::SetCounterValue(int remaining) { _remainingRewardsCounter->text = std::to_string(remaining); }

void RewardsView::SetResultTitleEnabled(bool enabled) { _resultTitle->SetActive(enabled); }

void RewardsView::SetNews(const std::string& text) {
    _newsText->text = text;
    _news->SetActive(true);
}

// ---- the chest

void RewardsView::InitializePhotoStudioView() {
    _photoStudioView->Initialize(PhotoStudioType::Chest);
    _chestView = ChestViewLoader().Load("NormalChest");
    _chestView->ShowFurniture(State().GachaId);
    _photoStudioView->Set(*_chestView);
    _chestView->PlaySpawnChestAnimation();
}

void RewardsView::SetChestEnabled(bool show) { _photoStudioView->Show(show); }

RoutineHandle RewardsView::OpenChest(std::function<void()> done) {
    _openChestHint->SetActive(false);
    AudioWrapper::Instance().PostEvent("ui_gacha_buildup");
    return _chestView->PlayOpenChestAnimation({*this, std::move(done)});
}

} // namespace Korvane::Client
