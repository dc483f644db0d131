#include "client/widgets/controls/UiActiveHandler.h"

namespace Korvane::Client {

void OverlayUiActiveHandler::SetActive(bool value) { _inactiveOverlay->SetActive(!value); }

void TintingUiActiveHandler::SetActive(bool value) {
    if (_defaultColors.empty())
        for (const auto& graphic : _graphics) _defaultColors.push_back(graphic->color);
    for (std::size_t i = 0; i < _graphics.size(); ++i) {
        _graphics[i]->color = value ? _defaultColors[i] : _inactiveColor;
        _graphics[i]->grey = value ? 0 : _inactiveGrey;
    }
}

} // namespace Korvane::Client
