#include "client/foundation/screens/UiBase.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiBlueprint.h"
#include "common/tasks/Waits.h"
#include "engine/input/DoubleTap.h"
#include "engine/render/Screen.h"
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

/// Changes nothing, and lasts as long as the slowest fade-in of a screen. It waits for the same rasters.
static std::shared_ptr<const Timeline> MakeHoldTimeline() {
    const auto hold = std::make_shared<Timeline>();
    hold->length = 0.4;
    return hold;
}

void UiBase::StartTransition(bool shown, UiTransitionMode mode, Callback onDone) {
    const bool changes = _shown != shown;
    if (changes && _transitionDirector) _transitionDirector->Stop();
    _shown = shown;
    if (shown) object().SetActive(true);
    if (shown && changes && Blueprint().Type != UiType::Overlay) IgnoreDoubleTap(object());
    _transitionOnDone.push_back(std::move(onDone));
    const auto timeline = mode == UiTransitionMode::Hold ? MakeHoldTimeline() : shown ? _showTimeline : _hideTimeline;
    if (changes && mode != UiTransitionMode::Skip && _transitionDirector && timeline && object().ActiveInScene()) {
        _transitionDirector->Apply(*timeline, 0); // this frame's animation step may be over
        _transitionDirector->Play(timeline);
        if (shown || mode == UiTransitionMode::Hold) PreloadTextures();
    }
    if (!_transitionDirector || !_transitionDirector->playing()) EndTransition();
}

/// Requests the rasters of the element as its transition will leave it.
static void RequestRasters(SceneObject& element, TimelinePlayer& director) {
    director.Apply(*director.timeline, director.duration());
    Screen::Get().PreloadTextures(element);
    director.Apply(*director.timeline, director.time);
}

/// Asks again in each frame, because portraits and models come a frame after the element.
static Task<> PauseUntilRasterized(Ref<SceneObject> element, Ref<TimelinePlayer> director) {
    constexpr double Limit = 1; // seconds
    auto& world = World::Get();
    const auto isShowing = [&, timeline = director->timeline] {
        return director && !director->object().destroyed() && director->playing() && director->timeline == timeline;
    };
    bool isReady = false; // when a request finds nothing that is missing
    const auto request = world.DrawingBegins.Subscribe([&] {
        if (isShowing()) RequestRasters(*element, *director);
        isReady = Screen::Get().statistics().missingRasters == 0;
    });
    director->speed = 0;
    const double end = world.realTime + Limit;
    do co_await NextFrame();
    while (isShowing() && !isReady && world.realTime < end);
    if (director) director->speed = 1;
}

/// A transition starts transparent or off the screen, where nothing asks for its rasters. It stays there until they are
/// ready, so that no frame has to wait for them or do without. An overlay has something to hide, and goes on at once.
void UiBase::PreloadTextures() {
    if (!Screen::Get().hasWindow()) return;
    if (Blueprint().Type == UiType::Overlay)
        RequestRasters(object(), *_transitionDirector);
    else
        PauseUntilRasterized(object(), _transitionDirector);
}

void UiBase::EndTransition() {
    if (_transitionOnDone.empty()) return; // the director has played something else
    const auto& timeline = hidden() ? _hideTimeline : _showTimeline;
    if (_transitionDirector && timeline && !object().destroyed())
        _transitionDirector->Apply(*timeline, timeline->length);
    for (const auto& done : std::exchange(_transitionOnDone, {})) done();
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
