#pragma once
#include "client/foundation/ui/UiBase.h"
#include "engine/stage/Camera.h"

namespace Engine {
class Canvas;
}

namespace Korvane::Client {

/// Opens screens, dialogs and overlays by their ids, and stacks them: the last one is the current one. Closed elements
/// play their hide timeline, take no input any more, and are gone at its end.
class IUiService : public Service {
public:
    virtual ~IUiService() = default;

    /// Makes an element and stacks it, not yet shown. A dialog with a parent stands directly above it, also while an
    /// overlay lies on top. Without a state it gets the one that its blueprint's factory makes, or a new one. Throws
    /// when there is no such element or its template is broken; then the stack is as it was.
    virtual UiBase& Create(UiId id, const AnyUiState& state = {}, const Ref<UiBase>& parent = {}) = 0;
    /// `onDone` is called when it has arrived.
    UiBase& CreateAndShow(UiId id, const AnyUiState& state = {}, const Ref<UiBase>& parent = {}, Callback onDone = {});

    /// The same for who needs the element itself:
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
    /// The uppermost one, or none.
    virtual Ref<UiBase> Current() const = 0;
    /// The uppermost screen, whatever dialogs and overlays lie over it; or none.
    virtual Ref<UiBase> CurrentScreen() const = 0;
    /// True as long as an open element keeps touches from the world.
    virtual bool ShouldBlockInputHandler() const = 0;

    /// Closes an element and the dialogs directly above it, but no root. False, and nothing is closed, when it is the
    /// only one, is not open any more, or there is none.
    virtual bool Close(const Ref<UiBase>& ui) = 0;
    virtual bool CloseCurrent() = 0;
    /// What "back" does: closes the current element unless it is a root, also when it is the only one. False when
    /// nothing was closed.
    virtual bool Pop() = 0;
    /// What "home" does: everything above the uppermost root is gone at once.
    virtual void CloseUntilRoot() = 0;
    /// Everything else is gone at once, roots too: before another scene.
    virtual void CloseAllExceptCurrent() = 0;

    virtual void SetCameraRenderType(Camera::RenderType renderType) = 0;
    virtual Camera& UiCamera() const = 0;
    /// Holds all elements.
    virtual SceneObject& UiContainer() const = 0;
    virtual Canvas& UiCanvas() const = 0;

private:
    template <class T> T& As(UiBase& ui) {
        if (auto* element = dynamic_cast<T*>(&ui)) return *element;
        FailAs(ui, TypeName<T>());
    }
    [[noreturn]] void FailAs(UiBase& ui, std::string_view wanted);
};

/// Shows an element for as long as it lives: `const UiBaseDisplay waiting(UiId::SpinnerOverlay);`
class UiBaseDisplay {
public:
    explicit UiBaseDisplay(UiId id);
    /// One that was created, and is not shown yet.
    UiBaseDisplay(IUiService& uiService, UiBase& ui);
    ~UiBaseDisplay();
    UiBaseDisplay(const UiBaseDisplay&) = delete;

private:
    IUiService& _uiService;
    const Ref<UiBase> _ui;
};

} // namespace Korvane::Client
