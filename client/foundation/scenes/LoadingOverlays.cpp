/*
 * Tells whether one of the two loading overlays is open or still closing, and closes them. Open
 * ones are looked up by id. One that is closing has to be found among the container's children,
 * because the lookup covers open elements only.
 */
#include "client/foundation/scenes/LoadingOverlays.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiBlueprint.h"
#include "client/foundation/screens/UiId.h"

namespace Korvane::Client {

static constexpr UiId LoadingOverlayIds[] = {UiId::LoadingOverlay, UiId::InitialLoadingOverlay};

bool IsLoadingOverlayOpen(const IUiService& uiService) {
    return std::ranges::any_of(LoadingOverlayIds, [&](UiId id) { return bool(uiService.GetById(id)); });
}

bool IsLoadingOverlayClosing(const IUiService& uiService) {
    // Hidden but still active means that the hide transition is running, since its end deactivates
    // the object.
    for (const auto& each : uiService.UiContainer().children())
        if (const auto ui = each.Get<UiBase>();
            ui && ui->hidden() && each.active() && std::ranges::count(LoadingOverlayIds, ui->Blueprint().Id))
            return true;
    return false;
}

void CloseLoadingOverlays(IUiService& uiService) {
    for (const auto id : LoadingOverlayIds)
        if (const auto overlay = uiService.GetById(id); overlay && !uiService.Close(overlay))
            uiService.Pop(); // it is the only element
}

} // namespace Korvane::Client
