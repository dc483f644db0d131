/*
 * Drives one node's appearance in two stages. The setters store availability and rating, and
 * nothing pops up until a camera move ends on the node's own island; then the pop-up timeline
 * plays and its callback starts the star and path animations. Leaving the island plays the hide
 * timeline and readies the sequence for the next visit. Both this Construct and the base's must
 * have run before Created, which hands the view to the presenter.
 */
#include "client/map/labyrinth/nodes/LabyrinthMapNodeView.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/map/daily_limit/DungeonDailyLimitView.h"
#include "client/map/labyrinth/LabyrinthService.h"
#include "client/map/labyrinth/items/LabyrinthItemViews.h"
#include "client/map/labyrinth/nodes/LabyrinthMapNodePresenter.h"
#include "client/map/story/DungeonStoryDialogPopup.h"
#include "engine/assets/DiContainerAdapter.h"
#include "engine/stage/Collider.h"

namespace Korvane::Client {

constexpr const char *HeroTokenPrefabPath = "Labyrinth/NodeHeroTokenPrefab", *GemPrefabPath = "Labyrinth/NodeGemPrefab",
                     *ResourcePrefabPath = "Labyrinth/NodeResourcePrefab";

// The base's Construct, which this one hides, supplies `_labyrinthService` separately. The adapter
// and the UI service are kept as plain pointers, so both must outlive the view.
void LabyrinthMapNodeView::Construct(std::shared_ptr<LabyrinthMapNodePresenter> presenter,
                                     const LabyrinthMapNodeContext& context, IDiContainerAdapter& diContainerAdapter,
                                     IUiService& uiService) {
    _presenter = std::move(presenter);
    MapNodeId = context.MapNodeId, TargetId = context.IslandId;
    _diContainerAdapter = &diContainerAdapter;
    _uiService = &uiService;
}

void LabyrinthMapNodeView::Created() {
    LabyrinthNodeViewBase::Created();
    Listen(OnNodeClickCallback, [this] { _presenter->OnNodeClick(); });
    _presenter->Initialize(*this, MapNodeId, TargetId);
    _presenter->VerifyNodeReward();
    // The base's listener hears later changes only, so the current island is applied by hand.
    OnIslandIdChange(_labyrinthService->CurrentIslandId);
}

/// Faces the camera however the island is turned.
void LabyrinthMapNodeView::Started() { object().angles = {0, -object().parent()->angles.y, 0}; }

void LabyrinthMapNodeView::Destroyed() { _presenter->Terminate(); }

// ---- what it shows

void LabyrinthMapNodeView::SetNumber(int number, bool isLast) {
    _number->text = std::to_string(number);
    if (!isLast) return;
    _lockedDisc->sprite = _bossSprite;
    _itemParent->position = _bossItemPosition;
}

void LabyrinthMapNodeView::SetNodeAvailability(bool isAvailable) {
    // Stored even when the method returns early, because ShowLook reads it at the next pop-up.
    _isAvailable = isAvailable;
    if (!_isShown || _playableDirector->playing()) return; // it must not appear, nor cut its stars short
    ShowLook();
    PlayAvailabilityAnimation(isAvailable);
}

void LabyrinthMapNodeView::SetDailyLimit(std::optional<int> value) { _dungeonDailyLimitView->SetDailyLimit(value); }

void LabyrinthMapNodeView::SetStar(int rating, bool isFirstTimeUnlocked) {
    _rating = rating, _isFirstTimeUnlocked = isFirstTimeUnlocked;
}

// An available node with rating 0 that was just unlocked has the locked and the playable look
// active together, so hiding the lock uncovers the playable look beneath it.
void LabyrinthMapNodeView::ShowLook() {
    _lockedLook->SetActive(!_isAvailable || _isFirstTimeUnlocked);
    _playableLook->SetActive(_isAvailable && _rating <= 0);
    _wonLook->SetActive(_isAvailable && _rating > 0);
}

void LabyrinthMapNodeView::OnIslandIdChange(const std::string& current) {
    const bool isCurrent = current == TargetId;
    SetTakesTaps(isCurrent);
    if (isCurrent) return;
    // The exchange hides the node once per visit. The hide timeline carries no callback, so it
    // also cancels stars and paths still waiting for the pop-up to end.
    if (std::exchange(_isShown, false)) HideAnimation();
    SetPathLocked();
}

void LabyrinthMapNodeView::OnCameraMovementFinished() {
    if (_isShown || _labyrinthService->CurrentIslandId.Value() != TargetId) return;
    _isShown = true;
    ShowLook();
    PlayAnimation(_animationPopUp, [this] {
        PlayStarRating();
        PlayPathAnimation();
    });
}

void LabyrinthMapNodeView::PlayStarRating() {
    if (_rating == LockedRating) return;
    const std::array stars{_animationStar1, _animationStar2, _animationStar3};
    // A rating of 2 plays `stars[1]`, which is `_animationStar2`. A rating outside 1 to 3 falls
    // through to the unlock or available timeline.
    if (_rating >= 1 && _rating <= int(stars.size())) return PlayAnimation(stars[_rating - 1]);
    if (!_isFirstTimeUnlocked) return PlayAnimation(_animationAvailable);
    // The sound and RecordUnlock below run at once, while this timeline plays. ShowLook in the
    // callback drops the lock only if `_isFirstTimeUnlocked` has been cleared by then.
    PlayAnimation(_animationUnlock, [this] {
        ShowLook();
        PlayAnimation(_animationAvailable);
    });
    AudioWrapper::Instance().PostEvent("UI_Map_Node_Unlock");
    _presenter->RecordUnlock();
}

void LabyrinthMapNodeView::PlayPathAnimation() {
    // Having no plays left counts as completed, whatever the rating. A negative rating with plays
    // left leaves the paths untouched.
    if (_rating > 0 || !_presenter->HasPlaysLeft())
        PlayPathAnimationCompleted();
    else if (_rating == 0)
        PlayPathAnimationDotted();
}

// ---- the prize

void LabyrinthMapNodeView::SetupHeroTokenIcon(const Model::Resource& token) { CreateItem(HeroTokenPrefabPath, token); }
void LabyrinthMapNodeView::SetupGemIcon(const Model::Resource& currency) { CreateItem(GemPrefabPath, currency); }
void LabyrinthMapNodeView::SetupResourcesIcon(const Model::Resource& resource) {
    CreateItem(ResourcePrefabPath, resource);
}

void LabyrinthMapNodeView::CreateItem(const char* path, const Model::Resource& resource) {
    _diContainerAdapter->InstantiateTemplateResourceForComponent<LabyrinthItemOverNodeViewBase>(
        path, _itemParent, LabyrinthResourceContext{TargetId, resource.Rarity, resource.Id});
    // Nothing in this class sets it back to false.
    HasIconOverNode = true;
}

// ---- dialogs

void LabyrinthMapNodeView::ShowResetDailyLimitDialog() { _uiService->CreateAndShow(UiId::ResetDailyLimitDialog); }
void LabyrinthMapNodeView::ShowDungeonInfoDialog() { _uiService->CreateAndShow(UiId::DungeonInfoDialog); }
void LabyrinthMapNodeView::ShowDungeonStoryDialog(const std::string& dungeonId) {
    _uiService->CreateAndShow<DungeonStoryDialogPopup>(UiId::DungeonStoryDialog, {.MapNodeId = dungeonId});
}

} // namespace Korvane::Client
