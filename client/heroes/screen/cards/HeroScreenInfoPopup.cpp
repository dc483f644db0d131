#include "client/heroes/screen/cards/HeroScreenInfoPopup.h"
#include "client/foundation/audio/IAudioWrapper.h"

namespace Korvane::Client {

void HeroScreenInfoPopup::Set(std::string title, std::string description) const {
    _title->object().SetActive(!title.empty());
    _title->text = std::move(title);
    _description->text = std::move(description);
}

bool HeroScreenInfoTarget::Handles(PointerEventType type) const {
    return type == PointerEventType::Down || type == PointerEventType::Up;
}

void HeroScreenInfoTarget::OnPointer(PointerEventType type, const PointerEvent&) {
    const bool isPressed = type == PointerEventType::Down;
    if (isPressed) {
        _infoPopup->Set(Title(), Description());
        AudioWrapper::Instance().PostEvent("UI_Default_Button");
    }
    _infoPopup->object().SetActive(isPressed);
}

/// A disabled handler is not told of the release.
void HeroScreenInfoTarget::Disabled() {
    if (_infoPopup) _infoPopup->object().SetActive(false);
}

} // namespace Korvane::Client
