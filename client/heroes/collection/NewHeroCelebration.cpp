/*
 * Runs the unlock celebration as an overlay on the card's screen. `Play` fills in the texts, binds
 * the card to the timeline and starts `Celebrate`, a coroutine that loads the model, binds the
 * studio's plinth, plays the timeline and then destroys the object. `LateUpdated` meanwhile keeps
 * the flight on its path from the card.
 */
#include "client/heroes/collection/NewHeroCelebration.h"
#include "client/presentation/fighters/CharacterView.h"
#include "client/presentation/studio/PhotoStudio.h"
#include "client/presentation/studio/presenters/PhotoStudioCharacterViewPresenter.h"

namespace Korvane::Client {

void NewHeroCelebration::Play(const CharacterModel& hero, SceneObject& card) {
    for (const auto& other : object().parent()->GetAllInChildren<NewHeroCelebration>())
        if (&*other != this) other->object().Destroy();
    _card = card;
    _heroName->text = hero.Blueprint->Name;
    _description->text = hero.Blueprint->Description;
    _descriptionPlate->SetActive(!_description->text.empty());
    auto& width = _description->object().size.x;
    width = _description->PreferredSize(width).x; // so that the plate is as wide as the lines
    _timeline->bindings["Card"] = card;
    Start(Celebrate(hero.Blueprint));
}

Routine NewHeroCelebration::Celebrate(std::shared_ptr<const Model::Character> hero) {
    _characterViewPresenter->Initialize(PhotoStudioType::Hero);
    // A model that fails to load doesn't stop the celebration. The timeline still plays, and the
    // null checks on the character view skip the animation and the voice.
    co_await TryAwait(_characterViewPresenter->SetAsync(hero->AssetId, hero->BaseColor),
                      "[NewHeroCelebration] The hero's model could not be loaded");
    _plinth = _characterViewPresenter->View().PhotoStudio()->object().Find("Plinth");
    _timeline->bindings["Plinth"] = _plinth;
    _timeline->Play();
    co_await Seconds{_leapTime};
    if (const auto view = _characterViewPresenter->CharacterView()) view->TriggerAnimation("VictoryTrigger");
    // Waits for the rest of the timeline: with a leap at 1 s of 4 s, the waits are 1 s and 3 s.
    co_await Seconds{_timeline->duration() - _leapTime};
    object().Destroy();
}

void NewHeroCelebration::PlayVoice() {
    if (const auto view = _characterViewPresenter->CharacterView()) view->PlayVoice();
}

void NewHeroCelebration::LateUpdated() {
    if (!_card) return;
    const vec3 card = object().ToLocal(_card->WorldPosition());
    _atCard->SetLocalPosition(card);
    // The card's position is read anew each time, so the path follows a card that moves. With the
    // card at x = 200 and a `distance` of 0.25, the flight is at x = 150.
    _flight->SetLocalPosition(Lerp(card, vec3(0), distance));
}

/// It may end in the middle of the timeline.
void NewHeroCelebration::Destroyed() {
    // An interrupted timeline would leave both objects turned or scaled, and they outlive the
    // celebration. The plinth is still null if the end comes before the model has loaded.
    for (const auto& borrowed : {_card, _plinth})
        if (borrowed) borrowed->angles = vec3(0), borrowed->scale = vec3(1);
}

} // namespace Korvane::Client
