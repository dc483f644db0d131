/*
 * Fills the announcement with a portrait, a skill name and the colours of a character, and closes
 * it when an animation message carries the configured name.
 */
#include "client/combat/hud/overlays/LandingAbilityOverlay.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/presentation/triggers/AnimationMessages.h"

namespace Korvane::Client {

void LandingAbilityOverlay::Construct(ITinyMessengerService& messenger) {
    AddSubscription(messenger.Subscribe<TriggerAnimationMessage>([this](const TriggerAnimationMessage& message) {
        if (message.TriggerName == _eventCompleted) Close();
    }));
}

void LandingAbilityOverlay::Set(std::shared_ptr<const Texture> portrait, std::string landingSkillName,
                                Model::CharacterColor color) {
    // Indexed by the numeric value of CharacterColor, so the order must match that enum: 0 and 1
    // are neutral, 2 is red. A value above 6 makes at() throw.
    const std::array byColor{&_neutralColor, &_neutralColor, &_redColor,   &_blueColor,
                             &_greenColor,   &_purpleColor,  &_yellowColor};
    const Colors& colors = *byColor.at(std::size_t(color));
    _portraitImage->texture = std::move(portrait);
    _landingSkillName->text = std::move(landingSkillName);
    // Each colour list needs at least two entries, or at() throws.
    _backgroundImage->color = _landingSkillName->color = colors.at(0);
    _landingSkillName->bottomColor = colors.at(1);
}

} // namespace Korvane::Client
