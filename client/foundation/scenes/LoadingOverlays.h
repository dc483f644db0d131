#pragma once

/// The overlays that cover a scene while it loads: the start-up's for the first scene, the plain one for later ones.
namespace Korvane::Client {
class IUiService;

bool IsLoadingOverlayOpen(const IUiService& uiService);
/// A closed one still covers the scene until that can be drawn, which takes seconds on a busy machine.
bool IsLoadingOverlayClosing(const IUiService& uiService);
/// Closes whichever is open.
void CloseLoadingOverlays(IUiService& uiService);

} // namespace Korvane::Client
