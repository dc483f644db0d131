#pragma once
#include "client/services/tutorial/FtueOverlay.h"
#include "client/tutorial/FtueBehaviour.h"

namespace Engine {
class Canvas;
class IDiContainerAdapter;
} // namespace Engine

namespace Korvane::Client {
class DragHandler;
class FtueHighlightView;
class FtueInteractionBlockerView;
class FtuePointingIndicatorView;
class FtueService;
class FtueTextDialogView;
class FtueVirtualCameraView;
class IUiService;
class TapHandler;

/// The tutorial's overlay, above all screens. It executes every behaviour that is not an action of a scripted battle,
/// and switches the cards' input on and off. It goes with the scene; the service makes a new one when it needs one.
class FtuePresenter : public FtueOverlay {
public:
    void Construct(FtueService& ftueService, const IDiContainerAdapter& container, const IUiService& uiService,
                   TapHandler& tapHandler, DragHandler& dragHandler);
    void SetVisible(bool isVisible) override;

    BOOST_DESCRIBE_CLASS(FtuePresenter, (Component), (), (),
                         (_canvas, _views, _skipTutorialButton, _textDialogTemplate, _highlightTemplate,
                          _pointingIndicatorTemplate, _interactionBlockerTemplate, _waitForUserInputTemplate,
                          _virtualCameraTemplate))

private:
    void Created() override;
    void Updated() override;
    void LateUpdated() override;
    void Destroyed() override;

    void ExecuteNewBehaviour(const FtueStepBehaviour& behaviour, const std::string& parameter);
    void ExecuteInObject(const FtueStepBehaviour& behaviour, const std::string& parameter);
    Ref<FtueViewBehaviourBase> PrepareViewToShow(const FtueStepBehaviour& behaviour);
    Ref<FtueViewBehaviourBase> GetViewToHide(FtueStepBehaviourType type) const;
    template <class T> Ref<T> CreateView(const Template<SceneObject>& original) const;
    template <class T> Ref<T> GetOrCreateView(Ref<T>& current, const Template<SceneObject>& original) const;

    void SwitchCardInput(const FtueStepBehaviour& behaviour) const;
    void GuardCardDrag() const;
    Routine WaitAndAdvance(const FtueStepBehaviour* behaviour);
    Routine CheckAvailabilityForSkipTutorialButton();
    void UpdateCanvas();
    bool IsGameLoading() const;

    Ref<Canvas> _canvas;
    Ref<SceneObject> _views; // their parent, below the skip button
    Ref<SceneObject> _skipTutorialButton;
    Template<SceneObject> _textDialogTemplate, _highlightTemplate, _pointingIndicatorTemplate,
        _interactionBlockerTemplate, _waitForUserInputTemplate, _virtualCameraTemplate;

    FtueService* _ftueService = nullptr;
    const IDiContainerAdapter* _container = nullptr;
    const IUiService* _uiService = nullptr;
    TapHandler* _tapHandler = nullptr;
    DragHandler* _dragHandler = nullptr;

    const FtueStepBehaviour* _currentBehaviour = nullptr; // the last one that was executed
    std::shared_ptr<FtueBehaviourBase> _currentObject;    // null if a view or the battle executes that one
    Ref<FtueTextDialogView> _currentTextDialog;
    Ref<FtueHighlightView> _currentHighlight;
    Ref<FtuePointingIndicatorView> _currentPointingIndicator;
    Ref<FtueInteractionBlockerView> _currentInteractionBlocker;
    Ref<FtueVirtualCameraView> _currentVirtualCameraView;
    bool _isVisible = true;
};

} // namespace Korvane::Client
