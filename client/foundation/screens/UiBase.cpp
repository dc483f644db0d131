/*
 * Runs the life of a UI element: it gets its state, is shown and hidden by timelines, and is
 * finally destroyed. Show and Hide both go through StartTransition, and EndTransition finishes the
 * job, whether the timeline ran out, was interrupted or was never played. Closing is left to the
 * UI service, because that owns the stack.
 */
#include "client/foundation/screens/UiBase.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/Preparing.h"
#include "client/foundation/screens/UiBlueprint.h"
#include "engine/input/DoubleTap.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {

void UiBase::Initialize(const AnyUiState& state, const UiBlueprint& blueprint) {
    _state = Convert(state);
    _blueprint = &blueprint;
    if (_transitionDirector) Listen(_transitionDirector->Stopped, [this](auto&) { EndTransition(); });
    InitializeInternal();
}

// ---- transitions

void UiBase::Show(std::optional<UiTransitionMode> transitionMode, Callback onDone) {
    StartTransition(true, transitionMode.value_or(_state->InTransition), std::move(onDone));
}

void UiBase::Hide(std::optional<UiTransitionMode> transitionMode, Callback onDone) {
    StartTransition(false, transitionMode.value_or(_state->OutTransition), std::move(onDone));
}

/// Changes nothing, and lasts as long as the slowest fade-in of a screen.
static std::shared_ptr<const Timeline> MakeHoldTimeline() {
    const auto hold = std::make_shared<Timeline>();
    hold->length = 0.4;
    return hold;
}

void UiBase::StartTransition(bool shown, UiTransitionMode mode, Callback onDone) {
    const bool changes = _shown != shown;
    // Must come before _shown changes: EndTransition then applies the old transition's end pose
    // and calls its callbacks.
    if (changes && _transitionDirector) _transitionDirector->Stop();
    _shown = shown;
    if (shown) object().SetActive(true);
    if (shown && changes && Blueprint().Type != UiType::Overlay) IgnoreDoubleTap(object());
    // Added even if the caller gave none, since an empty list means that there is no transition. A
    // second Show during the first only adds its callback, and both are called at the same end.
    _transitionOnDone.push_back(std::move(onDone));
    const auto timeline = mode == UiTransitionMode::Hold ? MakeHoldTimeline() : shown ? _showTimeline : _hideTimeline;
    if (changes && mode != UiTransitionMode::Skip && _transitionDirector && timeline && object().ActiveInScene()) {
        _transitionDirector->Apply(*timeline, 0); // this frame's animation step may be over
        _transitionDirector->speed = 1;
        _transitionDirector->Play(timeline);
        if (mode == UiTransitionMode::Hold)
            AwaitCover();
        else if (shown)
            AwaitRasters();
    }
    // Nothing plays if the transition is skipped, lacks a director or timeline, or the element is
    // already in the target state. It then ends here, within the call.
    if (!_transitionDirector || !_transitionDirector->playing()) EndTransition();
}

/// An overlay has something to hide, and goes on at once.
void UiBase::AwaitRasters() {
    if (Blueprint().Type == UiType::Overlay)
        Prepare(object(), *_transitionDirector);
    else
        PauseUntilPrepared(object(), *_transitionDirector);
}

/// What is being covered stays until the element above it has faded in, and that may have to wait for its rasters.
void UiBase::AwaitCover() {
    PauseUntil(_transitionDirector, [cover = _uiService->Current()] {
        const auto director = cover && !cover->hidden() ? cover->_transitionDirector : nullptr;
        // _shown is an optional, so this asks whether the cover has been shown at all. One that is
        // created but not yet shown keeps the wait going, as does one paused at speed 0.
        // Afterwards the hold's 0.4 seconds run while the cover fades in.
        return !director || (cover->_shown && !(director->playing() && director->speed == 0));
    });
}

void UiBase::EndTransition() {
    if (_transitionOnDone.empty()) return; // the director has played something else
    const auto& timeline = hidden() ? _hideTimeline : _showTimeline;
    if (_transitionDirector && timeline && !object().destroyed())
        _transitionDirector->Apply(*timeline, timeline->length);
    // The list is emptied first, so a callback can start a new transition without its own callback
    // being lost or called early by this loop.
    for (const auto& done : std::exchange(_transitionOnDone, {})) done();
    // Asked again after the callbacks, as one of them may have shown the element again.
    if (hidden()) object().SetActive(false);
}

// ---- closing

bool UiBase::Close() { return _uiService->Close(*this); }

void UiBase::Terminate() {
    object().Destroy();
    _closed.Set();
}

void UiBase::RegisterCloseButton(Button& button) {
    Listen(button.Clicked, [this] { OnCloseButtonClicked(); });
}

void UiBase::RegisterHomeButton(Button& button) {
    Listen(button.Clicked, [this] { OnHomeButtonClicked(); });
}

void UiBase::OnCloseButtonClicked() { Close(); }
void UiBase::OnHomeButtonClicked() { _uiService->CloseUntilRoot(); }

} // namespace Korvane::Client
