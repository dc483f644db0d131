#pragma once
#include "client/foundation/screens/UiState.h"
#include "common/tasks/Task.h"
#include "engine/animation/timeline/TimelinePlayer.h"
#include "engine/scene/Callback.h"
#include <optional>

namespace Engine {
class Button;
}

namespace Korvane::Client {
class IUiService;
struct UiBlueprint;

/// A screen, dialog or overlay. A new one needs a component derived from this class (or from `UiBaseOf`, if it has its
/// own state), a template with that component, and an entry in `content/resources/UI/UISettings.json`. It is then
/// opened by its id:
///
///     const auto& news = _uiService->CreateAndShow(UiId::MessageDialog, MessageDialogState{.Message = "Welcome!"});
///     co_await news.Closed();
///
/// `Created` and `Enabled` run before the state is set; code that needs the state belongs in `InitializeInternal`.
class UiBase : public Component {
public:
    using StateType = UiState;
    void Construct(IUiService& uiService) { _uiService = &uiService; }
    /// Called once by the factory. The blueprint must outlive the element. Throws an InvalidCastException for a state
    /// of the wrong type.
    void Initialize(const AnyUiState& state, const UiBlueprint& blueprint);

    const UiBlueprint& Blueprint() const { return *_blueprint; }

    /// Both play their timeline or skip to its end; the default mode comes from the state. An interrupted transition
    /// counts as done, and a transition to the current target is not restarted. After `Hide` the object is inactive.
    virtual void Show(std::optional<UiTransitionMode> transitionMode = {}, Callback onDone = {});
    virtual void Hide(std::optional<UiTransitionMode> transitionMode = {}, Callback onDone = {});

    bool hidden() const { return _shown == false; } // or hiding

    /// Hides and destroys it. False, and nothing happens, when it is the only element or was closed before.
    bool Close();
    /// Destroys a closed element. Overrides must call it last.
    virtual void Terminate();
    /// Ends when it is terminated.
    Task<> Closed() const { return _closed.task(); }

    BOOST_DESCRIBE_CLASS(UiBase, (Component), (), (_showTimeline, _hideTimeline), (_transitionDirector))

protected:
    virtual void InitializeInternal() {}
    /// These buttons close it, or everything down to the root.
    void RegisterCloseButton(Button& button);
    void RegisterHomeButton(Button& button);
    virtual void OnCloseButtonClicked();
    virtual void OnHomeButtonClicked();

    IUiService& uiService() const { return *_uiService; }
    virtual std::shared_ptr<UiState> Convert(const AnyUiState& state) const { return state.As<UiState>(); }
    std::shared_ptr<UiState> _state;
    std::shared_ptr<const Timeline> _showTimeline, _hideTimeline;

private:
    void StartTransition(bool shown, UiTransitionMode mode, Callback onDone);
    void AwaitRasters();
    void AwaitCover();
    void EndTransition();

    IUiService* _uiService = nullptr;
    const UiBlueprint* _blueprint = nullptr;
    Ref<TimelinePlayer> _transitionDirector;
    std::optional<bool> _shown;              // none until the first transition
    std::vector<Callback> _transitionOnDone; // at least one while there is a transition
    Completion<> _closed;
};

/// An element with a state of its own:
///
///     struct MessageDialogState : UiState {
///         std::string Message;
///     };
///     class MessageDialog : public UiBaseOf<MessageDialogState> {
///         void InitializeInternal() override { _message->text = State().Message; }
template <std::derived_from<UiState> TState> class UiBaseOf : public UiBase {
public:
    using StateType = TState;
    TState& State() const { return static_cast<TState&>(*_state); }
    BOOST_DESCRIBE_CLASS(UiBaseOf, (UiBase), (), (), ())

protected:
    std::shared_ptr<UiState> Convert(const AnyUiState& state) const final { return state.As<TState>(); }
};

} // namespace Korvane::Client
