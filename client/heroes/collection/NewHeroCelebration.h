#pragma once
#include "client/services/roster/CharacterModel.h"
#include "engine/animation/timeline/TimelinePlayer.h"
#include "engine/ui/Graphic.h"

namespace Korvane::Client {
using namespace Engine;
class PhotoStudioCharacterViewPresenter;

/// Celebrates a hero who has just been unlocked: the hero leaps out of the card to the middle of the screen, and back
/// in the end. Nothing of it takes input. It destroys itself afterwards, or when its screen is hidden.
class NewHeroCelebration : public Component {
public:
    float distance = 0; // of the hero, from the card (0) to the middle (1)

    /// Replaces a celebration that is still running on the card's screen.
    void Play(const CharacterModel& hero, SceneObject& card);
    void PlayVoice(); // the hero's
    BOOST_DESCRIBE_CLASS(NewHeroCelebration, (Component), (distance, PlayVoice), (),
                         (_characterViewPresenter, _heroName, _description, _descriptionPlate, _flight, _atCard,
                          _timeline, _leapTime))

private:
    void LateUpdated() override;
    void Disabled() override { object().Destroy(); }
    void Destroyed() override;
    Routine Celebrate(std::shared_ptr<const Model::Character> hero);

    Ref<PhotoStudioCharacterViewPresenter> _characterViewPresenter;
    Ref<Label> _heroName, _description;
    Ref<SceneObject> _descriptionPlate;
    Ref<SceneObject> _flight; // carries the hero
    Ref<SceneObject> _atCard;
    Ref<TimelinePlayer> _timeline;
    double _leapTime = 0;     // when the hero leaves the card
    Ref<SceneObject> _card;   // it and the plinth are animated too
    Ref<SceneObject> _plinth; // in the studio
};

} // namespace Korvane::Client
