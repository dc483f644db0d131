/*
 * Carries out the tutorial behaviours that the service announces, by showing or hiding a view,
 * waiting, or starting a behaviour object. The service's event leads to `ExecuteNewBehaviour`,
 * which records the behaviour, sets the cards' input and then picks one of those ways. The
 * recorded behaviour also steers the work of later frames: `GuardCardDrag` polices a drag while a
 * card move is awaited, and `UpdateCanvas` asks it whether a lesson may show during loading. Views
 * that a later behaviour hides, reuses or releases are kept in the `_current...` references, which
 * can outlive their objects and are therefore tested with `IsLiveView`.
 */
#include "client/tutorial/FtuePresenter.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/scenes/LoadingOverlays.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/presentation/cards/CardView.h"
#include "client/presentation/cards/input/DragHandler.h"
#include "client/presentation/cards/input/TapHandler.h"
#include "client/services/tutorial/FtueService.h"
#include "client/tutorial/behaviours/BehaviourFactory.h"
#include "client/tutorial/views/FtueTarget.h"
#include "client/tutorial/views/dialogs/FtueTextDialogView.h"
#include "client/tutorial/views/guides/FtueHighlightView.h"
#include "client/tutorial/views/guides/FtueInteractionBlockerView.h"
#include "client/tutorial/views/guides/FtuePointingIndicatorView.h"
#include "client/tutorial/views/guides/FtueWaitForUserInputBehaviour.h"
#include "client/tutorial/views/stage/FtueAnimationView.h"
#include "client/tutorial/views/stage/FtueVirtualCameraView.h"
#include "engine/animation/tween/Tween.h"
#include "engine/frame/World.h"
#include "engine/ui/Canvas.h"
#include <fmt/format.h>

namespace Korvane::Client {

static constexpr double SkipButtonDelay = 10, OverlayFadeSeconds = 0.25;
static constexpr const char *LeftDarkPanelTag = "HighlightDarkPanelLeft",
                            *RightDarkPanelTag = "HighlightDarkPanelRight";

void FtuePresenter::Construct(FtueService& ftueService, const IDiContainerAdapter& container,
                              const IUiService& uiService, TapHandler& tapHandler, DragHandler& dragHandler) {
    _ftueService = &ftueService;
    _container = &container;
    _uiService = &uiService;
    _tapHandler = &tapHandler;
    _dragHandler = &dragHandler;
}

void FtuePresenter::Created() {
    _canvas->FitToScreen(); // the first view measures it before the frame's layout
    // The event can still arrive after this object was destroyed, so the handler tests for that
    // before it touches any view.
    Listen(_ftueService->OnExecuteStepBehaviour,
           [this](const FtueStepBehaviour& behaviour, const std::string& parameter) {
               if (!object().destroyed()) ExecuteNewBehaviour(behaviour, parameter);
           });
    Start(CheckAvailabilityForSkipTutorialButton());
}

void FtuePresenter::Updated() { GuardCardDrag(); }

/// Late, so that a lesson is back in the frame in which a spinner ends, and no input gets between the two.
void FtuePresenter::LateUpdated() { UpdateCanvas(); }

void FtuePresenter::Destroyed() {
    if (_currentHighlight) _currentHighlight->object().Destroy(); // it may have moved to its target's canvas
}

// ---- behaviours

/// A view that fails is destroyed, or it would take the player's touches for ever.
static void ExecuteInView(FtueViewBehaviourBase& view, const FtueStepBehaviour& behaviour) {
    try {
        view.Execute(behaviour);
    } catch (...) {
        view.object().Destroy();
        throw;
    }
}

void FtuePresenter::ExecuteNewBehaviour(const FtueStepBehaviour& behaviour, const std::string& parameter) {
    // Asking again for a behaviour whose object is still under way changes nothing. Views and
    // waits leave `_currentObject` null, so for them a repeated request is carried out again.
    if (_currentBehaviour == &behaviour && _currentObject && _currentObject->IsUnderWay()) return;
    const auto& director = behaviour.CombatDirectorBlueprint;
    Log::Instance().Info(fmt::format("Trying to execute Ftue Behaviour - Type: {} {}", NameOf(behaviour.Type),
                                     director ? director->name : ""));
    // Set before `UpdateCanvas`, because `IsGameLoading` reads `ClickToContinue` from it.
    // `_currentObject` is cleared here too, so it stays null unless `ExecuteInObject` fills it.
    _currentBehaviour = &behaviour;
    _currentObject = nullptr;
    UpdateCanvas();
    SwitchCardInput(behaviour);
    // The order matters: `PrepareViewToShow` already creates or rearranges the view it returns,
    // and only a type that shows none is looked up among the hiding ones. What neither of them
    // knows goes to a behaviour object.
    if (behaviour.Type == FtueStepBehaviourType::Wait)
        Start(WaitAndAdvance(&behaviour));
    else if (const auto shown = PrepareViewToShow(behaviour))
        ExecuteInView(*shown, behaviour);
    else if (const auto hidden = GetViewToHide(behaviour.Type))
        hidden->Exit(behaviour);
    else
        ExecuteInObject(behaviour, parameter);
}

void FtuePresenter::ExecuteInObject(const FtueStepBehaviour& behaviour, const std::string& parameter) {
    // The local pointer keeps the object alive during `Execute`, even if that call leads straight
    // to the next behaviour and `_currentObject` is overwritten. `CreateBehaviour` may return
    // null, and then nothing is executed here.
    const auto started = _currentObject = CreateBehaviour(behaviour, parameter, *_container);
    if (started) started->Execute(behaviour); // the next one may replace `_currentObject` before this returns
}

Routine FtuePresenter::WaitAndAdvance(const FtueStepBehaviour* behaviour) {
    // The behaviour is held by pointer across both suspensions, so the steps must stay loaded
    // meanwhile. `Advance` gets the behaviour that was waited for, not whichever is current by
    // then.
    co_await Seconds{behaviour->WaitAmount};
    co_await EndOfFrame();
    _ftueService->Advance(*behaviour);
}

// ---- views

static bool IsLiveView(const Ref<FtueViewBehaviourBase>& view) { return view && !view->object().destroyed(); }

template <class T> Ref<T> FtuePresenter::CreateView(const Template<SceneObject>& original) const {
    return _container->InstantiateTemplateForComponent<T>(*original, _views);
}

// A view that has been destroyed counts as missing: a new one is made and stored in `current`, so
// the caller's member refers to the live view afterwards.
template <class T> Ref<T> FtuePresenter::GetOrCreateView(Ref<T>& current, const Template<SceneObject>& original) const {
    return IsLiveView(current) ? current : current = CreateView<T>(original);
}

/// Absent if no view shows that type.
Ref<FtueViewBehaviourBase> FtuePresenter::PrepareViewToShow(const FtueStepBehaviour& behaviour) {
    using enum FtueStepBehaviourType;
    switch (behaviour.Type) {
    // Each dialog is a new view, and the member follows the latest one, which is the one
    // `ForceCloseTextDialog` will close.
    case TextDialog:
        return _currentTextDialog = CreateView<FtueTextDialogView>(_textDialogTemplate);
    case SpeechBubble:
    case ExplainMovingCards:
    case CreateAnimationView:
        // No member remembers this view, so no hiding type can reach it through `GetViewToHide`.
        return _container->InstantiateTemplateResourceForComponent<FtueViewBehaviourBase>(behaviour.TemplatePath,
                                                                                          _views);
    case WaitForUserInput:
        return CreateView<FtueWaitForUserInputBehaviour>(_waitForUserInputTemplate);
    case ShowHighlight: {
        auto& highlight = GetOrCreateView(_currentHighlight, _highlightTemplate)->object();
        highlight.SetParent(_views); // it may have moved to its last target's canvas
        // The highlight goes first among its siblings and the pointing indicator last, so the two
        // keep to opposite ends of the order however often they are reused.
        highlight.SetFirstSibling();
        return _currentHighlight;
    }
    case ShowPointingIndication:
        GetOrCreateView(_currentPointingIndicator, _pointingIndicatorTemplate)->object().SetLastSibling();
        return _currentPointingIndicator;
    // Both kinds of blocking share one view, so the second replaces the first instead of adding to
    // it, and one `AllowUserInteraction` serves for either.
    case BlockUserInteraction:
    case BlockUserInteractionOnRect:
        return GetOrCreateView(_currentInteractionBlocker, _interactionBlockerTemplate);
    case MoveCameraTo:
        // The camera view of an earlier move is released before the member is overwritten, since
        // nothing here refers to it afterwards.
        if (IsLiveView(_currentVirtualCameraView)) _currentVirtualCameraView->Release();
        return _currentVirtualCameraView = CreateView<FtueVirtualCameraView>(_virtualCameraTemplate);
    default:
        return {};
    }
}

/// Absent if that type hides no view. Throws if its view isn't shown.
Ref<FtueViewBehaviourBase> FtuePresenter::GetViewToHide(FtueStepBehaviourType type) const {
    using enum FtueStepBehaviourType;
    // Pairs each hiding type with the view it needs and the message for when that view is not
    // live. A new hiding type needs a row here, or it falls through to `ExecuteInObject`.
    const std::tuple<FtueStepBehaviourType, Ref<FtueViewBehaviourBase>, const char*> views[] = {
        {ForceCloseTextDialog, _currentTextDialog, "Trying to close an text dialog without having created one."},
        {HideHighlight, _currentHighlight, "Trying to hide highlight without having created one."},
        {HidePointingIndication, _currentPointingIndicator,
         "Trying to hide pointing arrow without having created one."},
        {AllowUserInteraction, _currentInteractionBlocker, "Trying to allow user interaction without blocking it."},
        {ResetToMainCamera, _currentVirtualCameraView, "Trying to Reset camera without moving it before."},
    };
    for (const auto& [hidingType, view, failure] : views)
        if (hidingType == type) return IsLiveView(view) ? view : throw InvalidOperationException(failure);
    return {};
}

// ---- the cards' input

static bool WaitsForCardDrag(const FtueStepBehaviour& behaviour) {
    using enum FtueStepBehaviourType;
    return behaviour.Type == WaitForCardMove || behaviour.Type == WaitForAnyCardMove;
}

void FtuePresenter::SwitchCardInput(const FtueStepBehaviour& behaviour) const {
    using enum FtueStepBehaviourType;
    // Input is first switched off and then only what the behaviour waits for is switched on:
    // `WaitForCardUse` in a scripted battle leaves taps on and drags off. On a step at
    // `FtueRealHybridCombat` nothing is switched off, so the player keeps what he had. Without a
    // current step both go off.
    if (const auto* step = _ftueService->GetCurrentStep(); !step || !step->IsAt(Locations::FtueRealHybridCombat)) {
        _tapHandler->DisableInput();
        _dragHandler->DisableInput();
    }
    if (behaviour.Type == WaitForCardUse || behaviour.Type == WaitForAnyCardUse ||
        behaviour.Type == WaitForSkipMovement)
        _tapHandler->EnableInput();
    if (WaitsForCardDrag(behaviour)) _dragHandler->EnableInput();
}

/// A card that is pushed into the highlight's right panel springs back; in the left one it is dropped where it is.
void FtuePresenter::GuardCardDrag() const {
    // `_currentBehaviour` stays set after the service has moved on, so `IsCurrent` is needed too;
    // without it the drag would be switched on again in every frame after the lesson.
    if (!_currentBehaviour || !WaitsForCardDrag(*_currentBehaviour) || !_ftueService->IsCurrent(*_currentBehaviour))
        return;
    // Repeated in each frame, which also gives the drag back after a panel hit has disabled it
    // below.
    _dragHandler->EnableInput();
    _tapHandler->DisableInput();
    const auto card = _dragHandler->CurrentCard();
    if (!card) return;
    const auto area = ScreenRectOf(card->object());
    // Tests four points inside the card, a quarter of its size from the edges. A card at (100,
    // 200) of size (80, 120) is probed at (120, 230), (120, 290), (160, 290) and (160, 230). A
    // card may thus overlap a panel slightly without being stopped.
    for (const vec2 probe : {vec2(0.25f, 0.25f), vec2(0.25f, 0.75f), vec2(0.75f, 0.75f), vec2(0.75f, 0.25f)})
        for (const auto& hit : _canvas->HitTest(area.min + area.size * probe))
            if (hit->tag == LeftDarkPanelTag || hit->tag == RightDarkPanelTag) {
                // The first panel hit decides, and the method returns at once, so a drag is ended
                // no more than once per frame.
                _dragHandler->OnEndDragging(*card, hit->tag == LeftDarkPanelTag);
                return _dragHandler->DisableInput();
            }
}

// ---- what is seen of it

Routine FtuePresenter::CheckAvailabilityForSkipTutorialButton() {
    _skipTutorialButton->SetActive(false);
    // The step is read after the delay, so what counts is where the player is by then. The test is
    // made once; a later change of step does not alter the button.
    co_await Seconds{SkipButtonDelay};
    const auto* step = _ftueService->GetCurrentStep();
    _skipTutorialButton->SetActive(step && step->IsAt(Locations::FtueHybridCombat));
}

void FtuePresenter::SetVisible(bool isVisible) {
    _isVisible = isVisible;
    UpdateCanvas();
    // These canvases follow `isVisible` alone, while the overlay's own canvas also depends on
    // whether the game is loading.
    for (const auto& animation : World::Get().FindAll<FtueAnimationView>()) // they have left the overlay
        if (const auto canvas = animation->object().Get<Canvas>()) canvas->SetEnabled(isVisible);
}

void FtuePresenter::UpdateCanvas() {
    const bool isShown = _isVisible && !IsGameLoading();
    // Runs every frame, so it acts only on a change; otherwise the fade would restart again and
    // again.
    if (isShown == _canvas->enabled()) return;
    _canvas->SetEnabled(isShown);
    if (!isShown) return;
    // Set to 0 before the tween starts, so the overlay does not flash at full strength when its
    // canvas comes back.
    object().alpha = 0;
    Tween::To(object(), &SceneObject::alpha, 1, OverlayFadeSeconds);
}

/// A lesson is not shown over a loading screen or a spinner, for what it points at is not there yet. But a scripted
/// battle lifts its loading screen only when the script goes on, so there a view that waits for a tap is.
bool FtuePresenter::IsGameLoading() const {
    // Tested first, so a closing loading overlay hides even a view that waits for a tap. The
    // exception below covers only open overlays and spinners.
    if (IsLoadingOverlayClosing(*_uiService)) return true;
    if (_ftueService->IsOnFtueCombat() && _currentBehaviour && _currentBehaviour->ClickToContinue) return false;
    return IsLoadingOverlayOpen(*_uiService) || _uiService->GetById(UiId::SpinnerOverlay) ||
           _uiService->GetById(UiId::ShortSpinnerOverlay);
}

} // namespace Korvane::Client
