/*
 * Shows and hides elements by switching their objects on and off; overlays also fade in, and
 * `DialogBase` plays timelines.
 */
#include "client/foundation/named_ui/Elements.h"
#include "engine/animation/tween/Tween.h"

namespace Korvane::Client::UISystem {

void DefaultScreen::Show() { object().SetActive(true); }
void DefaultScreen::Hide() { object().SetActive(false); }

void DefaultOverlay::Show() {
    // Reset before the object becomes active, so that each showing starts transparent.
    object().alpha = 0;
    object().SetActive(true);
    Tween::To(object(), &SceneObject::alpha, 1, 2);
}
void DefaultOverlay::Hide() { object().SetActive(false); }

const std::string& DefaultDialog::Id() const { return object().name; }
void DefaultDialog::Show(const Ref<IDialog>&) { object().SetActive(true); }
void DefaultDialog::Hide() { object().SetActive(false); }

void DialogBase::Play(const std::shared_ptr<const Timeline>& timeline) {
    // Looked up on first use and then kept. Without a player or a timeline, nothing plays.
    if (!_playableDirector) _playableDirector = object().Get<TimelinePlayer>();
    if (_playableDirector && timeline) _playableDirector->Play(timeline);
}

void DialogBase::PlayDefaultShowAnimation() { Play(_openTimeline); }

void DialogBase::Show(const Ref<IDialog>& below) {
    PlayDefaultShowAnimation();
    DefaultDialog::Show(below);
}

// Without a closing timeline the object is switched off at once.
void DialogBase::Hide() { _closeTimeline ? Play(_closeTimeline) : DefaultDialog::Hide(); }

} // namespace Korvane::Client::UISystem
