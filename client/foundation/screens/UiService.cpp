/*
 * Creates elements through the factory, puts them on the stack and answers questions about the
 * open ones. The shared parts of the interface and the scoped display are here too, and they rely
 * only on the interface's own methods.
 */
#include "client/foundation/screens/UiService.h"
#include "client/foundation/screens/UiBlueprint.h"
#include "client/foundation/screens/UiFactory.h"
#include "common/container/ServiceLocator.h"
#include "engine/render/Screen.h"

namespace Korvane::Client {

UiBase& IUiService::CreateAndShow(UiId id, const AnyUiState& state, const Ref<UiBase>& parent, Callback onDone) {
    auto& ui = Create(id, state, parent);
    ui.Show({}, std::move(onDone));
    return ui;
}

void IUiService::ThrowTypeMismatch(UiBase& ui, std::string_view wanted) {
    // The element is already stacked when its type proves wrong, so it is closed before the throw.
    if (!Close(ui)) Pop(); // it is the only one
    throw InvalidCastException("\"" + ui.object().name + "\" is no " + std::string(wanted) + ".");
}

/// The canvas's match value: 0 fits the width, 1 the height.
static float MatchFor(ForceAspectRatioAxis correction) {
    constexpr float MinAspectRatioToUseHeightOnCanvasScaler = 1.5f;
    const vec2 screen = Screen::Get().size();
    // The result becomes 1 or 0. With ForceHeight, 1200 by 900 gives 1.33 and thus 1, while 1920
    // by 1080 gives 1.78 and thus 0.
    return correction == ForceAspectRatioAxis::ForceHeight &&
           screen.x / screen.y < MinAspectRatioToUseHeightOnCanvasScaler;
}

UiBase& UiService::Create(UiId id, const AnyUiState& state, const Ref<UiBase>& parent) {
    auto& ui = _factory->Create(id, *_container, state);
    // Comes after the factory, so an exception there leaves the stack as it was.
    _uiStack->Add(ui, parent);
    // None keeps the match value that an earlier element has set.
    if (const auto correction = ui.Blueprint().ForceAspectRatioCorrection; correction != ForceAspectRatioAxis::None)
        _uiCanvas->match = MatchFor(correction);
    return ui;
}

Ref<UiBase> UiService::CurrentScreen() const {
    const auto& open = _uiStack->GetAll();
    const auto isScreen = [](const auto& ui) { return ui->Blueprint().Type == UiType::Screen; };
    // Searches from the end, where the topmost element is.
    const auto found = std::find_if(open.rbegin(), open.rend(), isScreen);
    return found == open.rend() ? Ref<UiBase>() : *found;
}

bool UiService::ShouldBlockInputHandler() const {
    return std::ranges::any_of(_uiStack->GetAll(),
                               [](const auto& ui) { return ui->Blueprint().ShouldBlockInputHandler; });
}

// ---- scoped display

UiBaseDisplay::UiBaseDisplay(IUiService& uiService, UiBase& ui) : _uiService(uiService), _ui(ui) { ui.Show(); }

UiBaseDisplay::UiBaseDisplay(UiId id)
    : UiBaseDisplay(ServiceLocator<IUiService>::Service(), ServiceLocator<IUiService>::Service().Create(id)) {}

UiBaseDisplay::~UiBaseDisplay() {
    // Close also fails for an element that was closed earlier. The lookup below tells the two
    // cases apart, so that Pop does not close somebody else's element.
    if (!_ui || _uiService.Close(_ui)) return;
    if (_uiService.GetById(_ui->Blueprint().Id) == _ui) _uiService.Pop(); // it is the only one
}

} // namespace Korvane::Client
