#pragma once
#include "client/heroes/screen/cards/HeroScreenInfoPopup.h"
#include "model/heroes/Character.h"

namespace Korvane::Client {

/// The small card that shows a hero's colour, and names it while pressed.
class CharacterColorCardView : public HeroScreenInfoTarget {
public:
    void Initialize(Model::CharacterColor color);
    BOOST_DESCRIBE_CLASS(CharacterColorCardView, (HeroScreenInfoTarget), (), (),
                         (_redCard, _blueCard, _greenCard, _purpleCard, _yellowCard))

private:
    std::string Description() const override;

    Ref<SceneObject> _redCard, _blueCard, _greenCard, _purpleCard, _yellowCard;
    Model::CharacterColor _currentCharacterColor{};
};

} // namespace Korvane::Client
