#pragma once
#include "client/foundation/ui/UiBase.h"

namespace Korvane::Client {

/// The open elements in their order, and what follows from it: which of them are seen, what is dimmed, and how far a
/// touch reaches.
class UiStack {
public:
    /// Both lie beside the elements. The background goes below the current element that wants it, the blocker below the
    /// uppermost one that keeps touches from the rest.
    UiStack(SceneObject& background, SceneObject& inputBlocker)
        : _background(background), _inputBlocker(inputBlocker) {}

    /// Usually on top. Below an overlay that is there a screen goes two places down, and a dialog to its parent.
    void Add(UiBase& ui, const Ref<UiBase>& parent);

    bool Remove(const Ref<UiBase>& ui);
    bool RemoveLast();
    void CloseUntilRoot();
    void CloseAllExceptCurrent();

    /// Bottom first. What somebody else has destroyed is no longer in it.
    const std::vector<Ref<UiBase>>& GetAll() const;
    Ref<UiBase> Get(UiId id) const;
    Ref<UiBase> Current() const;

private:
    std::size_t PlaceBelowOverlay(const UiBase& ui, const Ref<UiBase>& parent) const;
    void Take(std::size_t index);
    void UpdateStack(bool isRemoval, bool isDialog);
    void Reorder();
    void Dim(bool dims);

    mutable std::vector<Ref<UiBase>> _stack;
    const Ref<SceneObject> _background, _inputBlocker;
    bool _dims = false;
};

} // namespace Korvane::Client
