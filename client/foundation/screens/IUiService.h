#pragma once
#include "client/foundation/screens/UiBase.h"
#include "engine/stage/Camera.h"

namespace Engine {
class Canvas;
}

namespace Korvane::Client {
enum class UiId;

/// Opens screens, dialogs and overlays by `UiId` and stacks them; the top one is the current one. A closed element
/// stops taking input, plays its hide timeline and is then destroyed.
///
/// Use this folder for every screen, dialog and overlay of the game. `foundation/named_ui` is an older framework keyed
/// by strings, needed only by the few components that implement its element interfaces.
class IUiService : public Service {
public:
    virtual ~IUiService() = default;

    /// Creates an element and stacks it without showing it. A dialog with a parent goes directly above that, even below
    /// an overlay. Without a state it gets one from its blueprint's factory, or a default one. Throws, leaving the
    /// stack unchanged, if the id is unknown or the template is broken.
    virtual UiBase& Create(UiId id, const AnyUiState& state = {}, const Ref<UiBase>& parent = {}) = 0;
    /// `onDone` is called when the show transition has ended.
    UiBase& CreateAndShow(UiId id, const AnyUiState& state = {}, const Ref<UiBase>& parent = {}, Callback onDone = {});

    /// Typed overloads:
    /// `CreateAndShow<DungeonStoryDialogPopup>(UiId::DungeonStoryDialog, {.MapNodeId = "meadow_01"}).Closed()`.
    template <std::derived_from<UiBase> T> T& Create(UiId id) { return As<T>(Create(id)); }
    template <std::derived_from<UiBase> T>
    T& Create(UiId id, typename T::StateType state, const Ref<UiBase>& parent = {}) {
        return As<T>(Create(id, AnyUiState(std::move(state)), parent));
    }
    template <std::derived_from<UiBase> T> T& CreateAndShow(UiId id) { return As<T>(CreateAndShow(id)); }
    template <std::derived_from<UiBase> T>
    T& CreateAndShow(UiId id, typename T::StateType state, const Ref<UiBase>& parent = {}, Callback onDone = {}) {
        return As<T>(CreateAndShow(id, AnyUiState(std::move(state)), parent, std::move(onDone)));
    }

    /// The lowest open one with that id, or none.
    virtual Ref<UiBase> GetById(UiId id) const = 0;
    /// The topmost element, or null.
    virtual Ref<UiBase> Current() const = 0;
    /// The topmost screen, ignoring dialogs and overlays; or null.
    virtual Ref<UiBase> CurrentScreen() const = 0;
    /// Whether any open element blocks touches from reaching the world.
    virtual bool ShouldBlockInputHandler() const = 0;

    /// Closes an element and the dialogs directly above it, but no root. False, and nothing is closed, when it is the
    /// only one, is not open any more, or there is none.
    virtual bool Close(const Ref<UiBase>& ui) = 0;
    virtual bool CloseCurrent() = 0;
    /// What "back" does: closes the current element unless it is a root, also when it is the only one. False when
    /// nothing was closed.
    virtual bool Pop() = 0;
    /// The "home" action: immediately closes everything above the topmost root.
    virtual void CloseUntilRoot() = 0;
    /// Immediately closes all other elements, including roots. Used before a scene change.
    virtual void CloseAllExceptCurrent() = 0;

    virtual void SetCameraRenderType(Camera::RenderType renderType) = 0;
    virtual Camera& UiCamera() const = 0;
    /// Holds all elements.
    virtual SceneObject& UiContainer() const = 0;
    virtual Canvas& UiCanvas() const = 0;

private:
    template <class T> T& As(UiBase& ui) {
        if (auto* element = dynamic_cast<T*>(&ui)) return *element;
        ThrowTypeMismatch(ui, TypeName<T>());
    }
    [[noreturn]] void ThrowTypeMismatch(UiBase& ui, std::string_view wanted);
};

/// Shows an element for as long as it lives: `const UiBaseDisplay waiting(UiId::SpinnerOverlay);`
class UiBaseDisplay {
public:
    explicit UiBaseDisplay(UiId id);
    /// Shows an element that has been created but not shown.
    UiBaseDisplay(IUiService& uiService, UiBase& ui);
    ~UiBaseDisplay();
    UiBaseDisplay(const UiBaseDisplay&) = delete;

private:
    IUiService& _uiService;
    const Ref<UiBase> _ui;
};

} // namespace Korvane::Client
