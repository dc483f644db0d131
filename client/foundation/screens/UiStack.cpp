#include "client/foundation/screens/UiStack.h"
#include "client/foundation/screens/UiBlueprint.h"
#include "common/lists/Lists.h"
#include "engine/animation/tween/Tween.h"
#include "engine/input/Pointer.h"
#include "engine/ui/Layout.h"
#include <ranges>

namespace Korvane::Client {

static bool IsDialog(const Ref<UiBase>& ui) { return ui->Blueprint().Type == UiType::Dialog; }

const std::vector<Ref<UiBase>>& UiStack::GetAll() const {
    std::erase_if(_stack, [](const auto& ui) { return !ui || ui->object().destroyed(); });
    return _stack;
}

Ref<UiBase> UiStack::Get(UiId id) const {
    return FindOrNull(GetAll(), id, [](const auto& ui) { return ui->Blueprint().Id; });
}

Ref<UiBase> UiStack::Current() const { return GetAll().empty() ? Ref<UiBase>() : _stack.back(); }

// ---- adding

std::size_t UiStack::IndexBelowOverlay(const UiBase& ui, const Ref<UiBase>& parent) const {
    const auto count = _stack.size();
    if (ui.Blueprint().Type == UiType::Screen) return std::max<int>(count - 2, 0);
    if (ui.Blueprint().Type != UiType::Dialog || !parent) return count;
    // Directly above the parent, or below the last of the dialogs that stand there.
    std::size_t place = IndexOf(_stack, parent) + 1;
    for (auto next = place; next < count && IsDialog(_stack[next]); ++next) place = next;
    return place;
}

void UiStack::Add(UiBase& ui, const Ref<UiBase>& parent) {
    const auto current = Current();
    const bool belowOverlay = current && current->Blueprint().Type == UiType::Overlay;
    _stack.insert(belowOverlay ? _stack.begin() + IndexBelowOverlay(ui, parent) : _stack.end(), ui);
    UpdateStack(false, true);
}

// ---- removing

/// Disables the element's input while it hides, so that a second tap cannot trigger an action twice. Scroll views go
/// on, for they give their objects a size.
void UiStack::RemoveAt(std::size_t index) {
    const auto ui = _stack[index];
    _stack.erase(_stack.begin() + index);
    auto controls = ui->object().GetAllInChildren<PointerHandler>(true);
    std::erase_if(controls, [](const Ref<PointerHandler>& control) {
        return !control->enabled() || dynamic_cast<const SizeProvider*>(&*control);
    });
    for (const auto& control : controls) control->SetEnabled(false);
    ui->Hide({}, {*ui, [ui, controls] {
                      for (const auto& control : controls) // pooled controls outlive the element
                          if (control) control->SetEnabled(true);
                      ui->Terminate();
                  }});
}

bool UiStack::Remove(const Ref<UiBase>& ui) {
    if (!ui || GetAll().size() <= 1) return false;
    const int index = IndexOf(_stack, ui);
    if (index < 0) {
        UpdateStack(true, false);
        return false;
    }
    if (index + 1u < _stack.size() && IsDialog(_stack[index + 1]) && !_stack[index + 1]->Blueprint().IsRoot)
        Remove(Ref(_stack[index + 1]));
    RemoveAt(index);
    UpdateStack(true, IsDialog(ui));
    return true;
}

bool UiStack::RemoveLast() {
    const auto current = Current();
    if (!current || current->Blueprint().IsRoot) return false;
    RemoveAt(_stack.size() - 1);
    UpdateStack(true, IsDialog(current));
    return true;
}

void UiStack::CloseUntilRoot() {
    for (auto top = Current(); top && !top->Blueprint().IsRoot; top = Current()) top->Terminate();
    UpdateStack(true, true);
}

void UiStack::CloseAllExceptCurrent() {
    const auto open = GetAll();
    for (const auto& ui : std::views::reverse(open))
        if (ui != open.back()) ui->Terminate();
    UpdateStack(true, true);
}

// ---- visibility and sibling order

/// An element that faded out below one that fades in would let the world show through both.
static UiTransitionMode ModeOfCovered(const UiBase& ui, const UiBase& current) {
    const bool skips = current.Blueprint().ShouldSkipHideAnimation || !ui.object().ActiveInScene();
    return skips ? UiTransitionMode::Skip : UiTransitionMode::Hold;
}

void UiStack::UpdateStack(bool isRemoval, bool isDialog) {
    Reorder(isRemoval);
    const auto current = Current();
    if (!current) return;
    const bool skips = isDialog || current->Blueprint().ShouldSkipShowAnimation;
    if (isRemoval) current->Show(skips ? UiTransitionMode::Skip : UiTransitionMode::Animate);
    const auto open = _stack; // callbacks may change the stack
    for (auto i = open.size() - 1; i-- > 0;) {
        if (open[i + 1]->Blueprint().ShouldHidePreviousSiblings)
            open[i]->Hide(ModeOfCovered(*open[i], *current));
        else if (isRemoval && open[i]->hidden())
            open[i]->Show(UiTransitionMode::Skip); // below an overlay that is still there
    }
}

/// Elements that are being closed stay above the others.
void UiStack::Reorder(bool isRemoval) {
    const auto& open = GetAll();
    std::size_t blocking = open.size(), dimming = open.size(), place = 0;
    if (!open.empty() && open.back()->Blueprint().Type == UiType::Overlay) dimming = open.size() - 1; // fades out there
    for (std::size_t i = 0; i < open.size(); ++i) {
        if (open[i]->Blueprint().ShouldBlockInputHandler) blocking = i;
        const bool isBeingCovered = i + 2 == open.size() && open[i]->object().active();
        if (open[i]->Blueprint().ShouldHaveBackground && (i + 1 == open.size() || isBeingCovered)) dimming = i;
    }
    _inputBlocker->SetActive(blocking < open.size());
    constexpr double LongestFadeIn = 0.7;
    SetDimmed(!open.empty() && open.back()->Blueprint().ShouldHaveBackground, isRemoval ? 0 : LongestFadeIn);
    for (std::size_t i = 0; i < open.size(); ++i) {
        if (i == blocking) _inputBlocker->SetSiblingIndex(place++);
        if (i == dimming) _background->SetSiblingIndex(place++);
        open[i]->object().SetSiblingIndex(place++);
    }
}

/// Below a dialog that is being covered, the background stays until the screen above has faded in.
void UiStack::SetDimmed(bool dimmed, double delayToBrighten) {
    const bool endsDelay = !dimmed && delayToBrighten == 0 && _background->active();
    if (std::exchange(_dimmed, dimmed) == dimmed && !endsDelay) return;
    KillTweens(*_background);
    _background->SetActive(true);
    Tween::To(*_background, &SceneObject::alpha, dimmed, 0.2,
              {.delay = dimmed ? 0 : delayToBrighten,
               .completed = {*_background, [this] { _background->SetActive(_dimmed); }}});
}

} // namespace Korvane::Client
