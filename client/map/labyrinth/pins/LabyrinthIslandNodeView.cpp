/*
 * Runs an island's pin with its banner, its buttons, the clouds over the island and the paths
 * between islands. Visibility and taps follow different rules: outside an unlock sequence the pin
 * shows unless its own island is current, yet it takes taps only while no island is current. Taps
 * on the pin and on the travel button both pass through the base's Click to the presenter.
 * Construct must come before Created.
 */
#include "client/map/labyrinth/pins/LabyrinthIslandNodeView.h"
#include "client/map/labyrinth/LabyrinthService.h"
#include "client/map/labyrinth/layout/IslandSettings.h"
#include "client/map/labyrinth/layout/LabyrinthPathView.h"
#include "client/map/labyrinth/pins/LabyrinthIslandBannerView.h"
#include "client/map/labyrinth/pins/LabyrinthIslandNodePresenter.h"
#include "client/widgets/messages/TextMessage.h"
#include "engine/animation/tween/Tween.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {

void LabyrinthIslandNodeView::Construct(std::shared_ptr<LabyrinthIslandNodePresenter> presenter,
                                        const std::string& islandId, TextMessageFactory& textMessages) {
    _presenter = std::move(presenter);
    TargetId = islandId;
    _textMessages = &textMessages;
}

void LabyrinthIslandNodeView::Created() {
    LabyrinthNodeViewBase::Created();
    // Initialize calls back into this view at once, through SetNodeAvailability and then
    // SetProgress or SetNew, so the banner must be wired by now.
    _presenter->Initialize(*this, TargetId);
    Listen(OnNodeClickCallback, [this] { _presenter->OnNodeClick(); });
    Listen(_travelButton->Clicked, [this] { Click(); });
    // The button is captured by copy, because the list it comes from is gone once the loop ends.
    for (const auto& button : {_arenaButton, _raidBossButton})
        Listen(button->Clicked, [this, button] { ShowComingSoonMessage(*button); });
    Listen(_labyrinthService->IsUnlockIslandAnimation.Changed, [this](bool, bool) { VerifyIfCanShow(); });
    Listen(_labyrinthService->IslandSceneLoaded, [this](auto& islandId, auto& content) {
        if (islandId == TargetId) OnIslandSceneLoad(content);
    });
}

/// By now it has its paths.
void LabyrinthIslandNodeView::Started() {
    for (const auto& path : LabyrinthPathViews)
        if (_presenter->IsAvailable(path->CurrentId) && _presenter->IsAvailable(path->NextId))
            path->PlayAnimationDotted();
    OnIslandIdChange(_labyrinthService->CurrentIslandId);
}

void LabyrinthIslandNodeView::SetNodeAvailability(bool isAvailable) {
    isAvailable ? _bannerView->SetAvailable() : _bannerView->SetLocked();
    PlayAvailabilityAnimation(isAvailable);
}

void LabyrinthIslandNodeView::SetProgress(int completed, int max) { _bannerView->SetProgress(completed, max); }
void LabyrinthIslandNodeView::SetNew() { _bannerView->SetNew(); }

void LabyrinthIslandNodeView::OnIslandIdChange(const std::string& current) {
    VerifyIfCanShow();
    SetTakesTaps(current.empty());
}

void LabyrinthIslandNodeView::VerifyIfCanShow() {
    const bool canShow =
        !_labyrinthService->IsUnlockIslandAnimation && _labyrinthService->CurrentIslandId.Value() != TargetId;
    // The check precedes SetActive, so the pop-up plays when the pin goes from hidden to shown and
    // not at each repeated call.
    if (canShow && !object().active()) PlayAnimation(_animationPopUp);
    object().SetActive(canShow);
    canShow ? _bannerView->Show() : _bannerView->Hide();
}

/// From now on a tap anywhere on the island reaches the pin.
void LabyrinthIslandNodeView::OnIslandSceneLoad(const LabyrinthIslandContent& content) {
    Tween::To(*_clouds, &SceneObject::alpha, 0, 0.6, {.completed = {*_clouds, [this] { _clouds->SetActive(false); }}});
    if (!content.IslandSettings) return;
    auto& area = *content.IslandSettings->ClickableCollider;
    _nodeBoxCollider->center = area.center;
    _nodeBoxCollider->size = area.size;
    // The pin's own box has taken over this area's center and size; switching the area off keeps
    // it from catching the taps instead.
    area.SetEnabled(false);
}

void LabyrinthIslandNodeView::ShowComingSoonMessage(const Button& button) const {
    _textMessages->Create(button.object(), "Coming soon");
}

} // namespace Korvane::Client
