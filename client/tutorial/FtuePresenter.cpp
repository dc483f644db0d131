#include "client/tutorial/FtuePresenter.h"
#include "client/combat_hud/cards/CardView.h"
#include "client/combat_hud/hand/input/DragHandler.h"
#include "client/combat_hud/hand/input/TapHandler.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/scenes/LoadingOverlays.h"
#include "client/foundation/screens/IUiService.h"
#include "client/tutorial/FtueService.h"
#include "client/tutorial/behaviours/BehaviourFactory.h"
#include "client/tutorial/views/FtueTarget.h"
#include "client/tutorial/views/dialogs/FtueExplainMovingCardsView.h"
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
    Listen(_ftueService->OnExecuteStepBehaviour,
           [this](const FtueStepBehaviour& behaviour, const std::string& parameter) {
               if (!object().destroyed()) ExecuteNewBehaviour(behaviour, parameter);
           });
    Start(CheckAvailabilityForSkipTutorialButton());
}

void FtuePresenter::Updated() {
    UpdateCanvas();
    GuardCardDrag();
}

void FtuePresenter::Destroyed() {
    if (_currentHighlight) _currentHighlight->object().Destroy(); // it may have moved to its target's canvas
}

// ---- behaviours

void FtuePresenter::ExecuteNewBehaviour(const FtueStepBehaviour& behaviour, const std::string& parameter) {
    if (_currentBehaviour == &behaviour && _currentObject && _currentObject->IsUnderWay()) return;
    const auto& director = behaviour.CombatDirectorBlueprint;
    Log::Instance().Info(fmt::format("Trying to execute Ftue Behaviour - Type: {} {}", NameOf(behaviour.Type),
                                     director ? director->name : ""));
    _currentBehaviour = &behaviour;
    _currentObject = nullptr;
    UpdateCanvas();
    SwitchCardInput(behaviour);
    if (behaviour.Type == FtueStepBehaviourType::Wait)
        Start(WaitAndAdvance(&behaviour));
    else if (!TryExecuteInView(behaviour))
        ExecuteInObject(behaviour, parameter);
}

void FtuePresenter::ExecuteInObject(const FtueStepBehaviour& behaviour, const std::string& parameter) {
    const auto started = _currentObject = CreateBehaviour(behaviour, parameter, *_container);
    if (started) started->Execute(behaviour); // the next one may replace `_currentObject` before this returns
}

Routine FtuePresenter::WaitAndAdvance(const FtueStepBehaviour* behaviour) {
    co_await Seconds{behaviour->WaitAmount};
    co_await EndOfFrame();
    _ftueService->Advance(*behaviour);
}

// ---- views

template <class T> static bool IsLiveView(const Ref<T>& view) { return view && !view->object().destroyed(); }

template <class T> static T& RequireView(const Ref<T>& view, const char* failure) {
    if (!IsLiveView(view)) throw InvalidOperationException(failure);
    return *view;
}

template <class T> T& FtuePresenter::CreateView(const Template<SceneObject>& original) {
    return _container->InstantiateTemplateForComponent<T>(*original, _views);
}

template <class T> T& FtuePresenter::GetOrCreateView(Ref<T>& current, const Template<SceneObject>& original) {
    if (!IsLiveView(current)) current = CreateView<T>(original);
    return *current;
}

bool FtuePresenter::TryExecuteInView(const FtueStepBehaviour& behaviour) {
    using enum FtueStepBehaviourType;
    const auto execute = [&](IFtueBehaviour& view) { return view.Execute(behaviour), true; };
    const auto exit = [&](IFtueBehaviour& view) { return view.Exit(behaviour), true; };
    const auto fromPath = [&]<class T>(std::type_identity<T>) -> T& {
        return _container->InstantiateTemplateResourceForComponent<T>(behaviour.TemplatePath, _views);
    };
    switch (behaviour.Type) {
    case TextDialog:
        return execute(*(_currentTextDialog = CreateView<FtueTextDialogView>(_textDialogTemplate)));
    case ForceCloseTextDialog:
        return exit(RequireView(_currentTextDialog, "Trying to close an text dialog without having created one."));
    case SpeechBubble:
        return execute(fromPath(std::type_identity<FtueUserInputRequiredView>()));
    case ExplainMovingCards:
        return execute(fromPath(std::type_identity<FtueExplainMovingCardsView>()));
    case CreateAnimationView:
        return execute(fromPath(std::type_identity<FtueAnimationView>()));
    case WaitForUserInput:
        return execute(CreateView<FtueWaitForUserInputBehaviour>(_waitForUserInputTemplate));
    case ShowHighlight:
        GetOrCreateView(_currentHighlight, _highlightTemplate).object().SetFirstSibling();
        return execute(*_currentHighlight);
    case HideHighlight:
        return exit(RequireView(_currentHighlight, "Trying to hide highlight without having created one."));
    case BlockUserInteraction:
    case BlockUserInteractionOnRect:
        return execute(GetOrCreateView(_currentInteractionBlocker, _interactionBlockerTemplate));
    case AllowUserInteraction:
        return execute(
            RequireView(_currentInteractionBlocker, "Trying to allow user interaction without blocking it."));
    case ShowPointingIndication:
        GetOrCreateView(_currentPointingIndicator, _pointingIndicatorTemplate).object().SetLastSibling();
        return execute(*_currentPointingIndicator);
    case HidePointingIndication:
        return exit(
            RequireView(_currentPointingIndicator, "Trying to hide pointing arrow without having created one."));
    case MoveCameraTo:
        if (IsLiveView(_currentVirtualCameraView)) _currentVirtualCameraView->Release();
        return execute(GetOrCreateView(_currentVirtualCameraView, _virtualCameraTemplate));
    case ResetToMainCamera:
        return exit(RequireView(_currentVirtualCameraView, "Trying to Reset camera without moving it before."));
    default:
        return false;
    }
}

// ---- the cards' input

static bool WaitsForCardDrag(const FtueStepBehaviour& behaviour) {
    using enum FtueStepBehaviourType;
    return behaviour.Type == WaitForCardMove || behaviour.Type == WaitForAnyCardMove;
}

void FtuePresenter::SwitchCardInput(const FtueStepBehaviour& behaviour) const {
    using enum FtueStepBehaviourType;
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
    if (!_currentBehaviour || !WaitsForCardDrag(*_currentBehaviour) || !_ftueService->IsCurrent(*_currentBehaviour))
        return;
    _dragHandler->EnableInput();
    _tapHandler->DisableInput();
    const auto card = _dragHandler->CurrentCard();
    if (!card) return;
    const auto area = ScreenRectOf(card->object());
    for (const vec2 probe : {vec2(0.25f, 0.25f), vec2(0.25f, 0.75f), vec2(0.75f, 0.75f), vec2(0.75f, 0.25f)})
        for (const auto& hit : _canvas->HitTest(area.min + area.size * probe))
            if (hit->tag == LeftDarkPanelTag || hit->tag == RightDarkPanelTag) {
                _dragHandler->OnEndDragging(*card, hit->tag == LeftDarkPanelTag);
                return _dragHandler->DisableInput();
            }
}

// ---- what is seen of it

Routine FtuePresenter::CheckAvailabilityForSkipTutorialButton() {
    _skipTutorialButton->SetActive(false);
    co_await Seconds{SkipButtonDelay};
    const auto* step = _ftueService->GetCurrentStep();
    _skipTutorialButton->SetActive(step && step->IsAt(Locations::FtueHybridCombat));
}

void FtuePresenter::SetVisible(bool isVisible) {
    _isVisible = isVisible;
    UpdateCanvas();
    for (const auto& animation : World::Get().FindAll<FtueAnimationView>()) // they have left the overlay
        if (const auto canvas = animation->object().Get<Canvas>()) canvas->SetEnabled(isVisible);
}

void FtuePresenter::UpdateCanvas() {
    const bool isShown = _isVisible && !IsBehindLoadingScreen();
    if (isShown == _canvas->enabled()) return;
    _canvas->SetEnabled(isShown);
    if (!isShown) return;
    object().alpha = 0;
    Tween::To(object(), &SceneObject::alpha, 1, OverlayFadeSeconds);
}

/// A scripted battle lifts its loading screen only when the script goes on, so there a view that waits for a tap is
/// shown over it.
bool FtuePresenter::IsBehindLoadingScreen() const {
    if (_ftueService->IsOnFtueCombat() && _currentBehaviour && _currentBehaviour->ClickToContinue) return false;
    return IsLoadingOverlayOpen(*_uiService);
}

} // namespace Korvane::Client
