#include "client/heroes/screen/cards/CharacterColorCardView.h"

namespace Korvane::Client {

void CharacterColorCardView::Initialize(Model::CharacterColor color) {
    using enum Model::CharacterColor;
    _currentCharacterColor = color;
    _redCard->SetActive(color == Red);
    _blueCard->SetActive(color == Blue);
    _greenCard->SetActive(color == Green);
    _purpleCard->SetActive(color == Purple);
    _yellowCard->SetActive(color == Yellow);
}

std::string CharacterColorCardView::Description() const {
    return "The color of the character: " + std::string(Common::NameOf(_currentCharacterColor));
}

} // namespace Korvane::Client
