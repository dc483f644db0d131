#pragma once
#include "client/foundation/named_ui/Elements.h"
#include "engine/assets/Resources.h"

namespace Korvane::Client::UISystem {

template <class T> T& Instantiate(const std::string& resourcePath, const Ref<SceneObject>& container) {
    if (const auto original = Resources::Load<T>(resourcePath)) return Copy(*original, container);
    throw ArgumentException("There is no " + std::string(TypeName<T>()) + " at \"" + resourcePath + "\".",
                            "resourcePath");
}

/// One is shown at a time.
class Screens {
public:
    Ref<IScreen> CurrentScreen;

    void Add(Ref<IScreen> screen) { _screens.push_back(std::move(screen)); }
    void Remove(const std::string& id);
    /// Hides all others. Without a screen of that id the current one stays the current one.
    void Show(const std::string& id);
    /// Absent when there is none, or it is of another type.
    template <std::derived_from<Component> T> Ref<T> Get(const std::string& id) const {
        auto* found = dynamic_cast<T*>(Find(id).get());
        return found ? Ref<T>(*found) : Ref<T>();
    }
    void RemoveAll();

private:
    Ref<IScreen> Find(const std::string& id) const;
    std::vector<Ref<IScreen>> _screens;
};

/// Short-lived elements on top of a screen.
class Widgets {
public:
    Ref<SceneObject> Container;

    void Initialize(const Ref<SceneObject>& widgetContainer) { Container = widgetContainer; }
    template <std::derived_from<Component> T> T& Create(const std::string& resourcePath) const {
        return Instantiate<T>(resourcePath, Container);
    }
    void Add(Ref<IWidget> widget);
    /// Closes and destroys it.
    void Remove(const Ref<IWidget>& widget);
    void RemoveAll();
    /// The first one of that type, or none.
    template <std::derived_from<Component> T> Ref<T> Get() const {
        for (const auto& widget : _widgets)
            if (auto* found = dynamic_cast<T*>(widget.get())) return *found;
        return {};
    }

private:
    std::vector<Ref<IWidget>> _widgets;
};

/// A stack of dialogs, with a background directly below the uppermost one.
class Dialogs {
public:
    void Initialize(const Ref<SceneObject>& dialogContainer) { _container = dialogContainer; }
    void SetDialogBackgroundElement(const Ref<SceneObject>& background) { _background = background; }
    template <std::derived_from<Component> T> T& Create(const std::string& resourcePath) const {
        return Instantiate<T>(resourcePath, _container);
    }
    Ref<IDialog> CurrentDialog() const { return _dialogs.empty() ? Ref<IDialog>() : _dialogs.back(); }
    void Push(Ref<IDialog> dialog);
    /// Hides and destroys the uppermost one, if there is one.
    void Pop();
    void PopAll();

private:
    void UpdateBackground() const;
    std::vector<Ref<IDialog>> _dialogs;
    Ref<SceneObject> _container, _background;
};

/// At most one overlay is shown, above everything else.
class Overlays {
public:
    Ref<IOverlay> CurrentOverlay;

    void Add(Ref<IOverlay> overlay) { _overlays.push_back(std::move(overlay)); }
    void RemoveAll();
    void Lock(const std::string& id);
    void Unlock();
    /// Throws an InvalidOperationException when there is none.
    Ref<IOverlay> GetById(const std::string& id) const;
    /// Also throws an InvalidCastException when it is of another type.
    template <std::derived_from<Component> T> Ref<T> GetById(const std::string& id) const {
        if (auto* overlay = dynamic_cast<T*>(GetById(id).get())) return *overlay;
        throw InvalidCastException("The overlay with id " + id + " is no " + std::string(TypeName<T>()) + ".");
    }

private:
    std::vector<Ref<IOverlay>> _overlays;
};

/// An older UI framework whose elements are registered and shown by string id. The app does not bind this service; a
/// few components only implement its element interfaces. For screens and dialogs, use
/// `foundation/screens/IUiService.h`.
struct UiService {
    UISystem::Screens Screens;
    UISystem::Widgets Widgets;
    UISystem::Dialogs Dialogs;
    UISystem::Overlays Overlays;
};

} // namespace Korvane::Client::UISystem
