#pragma once
#include "client/foundation/screens/UiBase.h"
#include "engine/ui/Graphic.h"
#include "model/heroes/Character.h"

namespace Korvane::Client {
class ITinyMessengerService;

/// Announces a landing ability with the hero's portrait. It closes when its animation sends `_eventCompleted`.
class LandingAbilityOverlay : public UiBase {
public:
    void Construct(ITinyMessengerService& messenger);
    void Set(std::shared_ptr<const Texture> portrait, std::string landingSkillName, Model::CharacterColor color);
    BOOST_DESCRIBE_CLASS(LandingAbilityOverlay, (UiBase), (), (),
                         (_landingSkillName, _portraitImage, _backgroundImage, _redColor, _blueColor, _greenColor,
                          _purpleColor, _yellowColor, _neutralColor, _eventCompleted))

private:
    using Colors = std::vector<Color>; // the background and the top of the name, then the bottom of the name

    Ref<Label> _landingSkillName;
    Ref<RawImage> _portraitImage;
    Ref<Image> _backgroundImage;
    Colors _redColor, _blueColor, _greenColor, _purpleColor, _yellowColor, _neutralColor;
    std::string _eventCompleted;
};

} // namespace Korvane::Client
