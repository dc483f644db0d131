/*
 * Plays level-up and star-up effects in answer to messages that arrive while the component is
 * enabled. A level-up is one timeline with particles. A star-up plays an enter timeline, then an
 * exit timeline when the completion message comes or, failing that, after a delay.
 */
#include "client/presentation/studio/hero/LevelUpEffect.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/presentation/fighter_effects/RecolorableEffect.h"
#include "client/presentation/triggers/AnimationMessages.h"
#include "engine/animation/timeline/TimelinePlayer.h"
#include "engine/stage/ParticleSystem.h"

namespace Korvane::Client {

void LevelUpEffect::Enabled() {
    _levelUpComplete = _messenger->Subscribe<LevelUpCompleteMessage>({*this, &LevelUpEffect::PlayLevelUpComplete});
    _levelUp = _messenger->Subscribe<LevelUpMessage>({*this, &LevelUpEffect::PlayLevelUp});
    // The star-up object stays inactive until a star-up needs it.
    _starUpDirector->object().SetActive(false);
}

void LevelUpEffect::Disabled() {
    _levelUpComplete = {};
    _levelUp = {};
    // The clean-up below works on child objects, so it is skipped when this object is being
    // destroyed.
    if (object().destroyed()) return;
    // What is cut short here must not reappear around the next hero.
    for (const auto& particles : object().GetAllInChildren<ParticleSystem>(true)) particles->Stop();
    const auto& timeline = *_levelUpDirector->timeline;
    // Applying the timeline at its full length leaves what it animates in the final state, not
    // halfway.
    _levelUpDirector->Apply(timeline, timeline.length);
}

void LevelUpEffect::LevelUp(Type type) {
    if (type == Type::StarUp) {
        // Activated before playing, because `Enabled` has switched it off.
        _starUpDirector->object().SetActive(true);
        _starUpDirector->Play(_enterTimeline);
        AudioWrapper::Instance().PostEvent("UI_Upgrade");
        // A wait left from an earlier star-up would otherwise play the exit too early in this one.
        _completion.Stop();
        _completion = Start(CompleteWithoutHero());
    } else if (type == Type::LevelUp) {
        _levelUpDirector->Play(_levelUpDirector->timeline);
        _particleSystem->Play();
    }
}

void LevelUpEffect::PlayLevelUp(const LevelUpMessage& message) { LevelUp(message.Type); }

void LevelUpEffect::PlayLevelUpComplete(const LevelUpCompleteMessage&) {
    // The hero has arrived, so the fallback must not play the exit a second time.
    _completion.Stop();
    _starUpDirector->Play(_exitTimeline);
}

/// The message is missing if the hero could not be loaded.
Routine LevelUpEffect::CompleteWithoutHero() {
    // Long enough without a message, the exit plays anyway, so the star-up does not stay stuck in
    // its first half.
    co_await Seconds{2.5};
    _starUpDirector->Play(_exitTimeline);
}

void LevelUpEffect::SetColor(CharacterColor heroColor) {
    // The optional tells "not gathered yet" from "none found", so an empty result is not searched
    // for again.
    if (!_recolorables) GetRecolorables();
    for (const auto& part : *_recolorables) part->SetColor(heroColor);
}

void LevelUpEffect::GetRecolorables() { _recolorables = SetUpRecolorableEffects(object()); }

} // namespace Korvane::Client
