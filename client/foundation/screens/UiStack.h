#pragma once
#include "client/foundation/screens/UiBase.h"

namespace Korvane::Client {
enum class UiId;

/// The open elements in order. It determines which are visible, what is dimmed and where input is blocked.
class UiStack {
public:
    /// Both are siblings of the elements. The background goes below the current element if that asks for it, the
    /// blocker below the topmost element that blocks input.
    UiStack(SceneObject& background, SceneObject& inputBlocker)
        : _background(background), _inputBlocker(inputBlocker) {}

    /// Adds on top, unless the top is an overlay. Then a dialog goes above its parent, and a screen below both the
    /// overlay and the element that the overlay covers, as it replaces that one. To open a screen on top, close the
    /// overlay first.
    void Add(UiBase& ui, const Ref<UiBase>& parent);

    bool Remove(const Ref<UiBase>& ui);
    bool RemoveLast();
    void CloseUntilRoot();
    void CloseAllExceptCurrent();

    /// Bottom first. Elements that were destroyed externally are dropped.
    const std::vector<Ref<UiBase>>& GetAll() const;
    Ref<UiBase> Get(UiId id) const;
    Ref<UiBase> Current() const;

private:
    std::size_t IndexBelowOverlay(const UiBase& ui, const Ref<UiBase>& parent) const;
    void RemoveAt(std::size_t index);
    void UpdateStack(bool isRemoval, bool isDialog);
    void Reorder(bool isRemoval);
    void SetDimmed(bool dimmed, double delayToBrighten);

    mutable std::vector<Ref<UiBase>> _stack;
    const Ref<SceneObject> _background, _inputBlocker;
    bool _dimmed = false;
};

} // namespace Korvane::Client
