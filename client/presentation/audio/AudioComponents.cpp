/*
 * Turns scene lifetimes and animation events into sound calls. ThemeAudioTrigger posts typed
 * arguments and leaves the choice of sound to a handler, while the others pass event or bank names
 * straight to the shared wrapper.
 */
#include "client/presentation/audio/AudioComponents.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "engine/audio/SoundEngine.h"

namespace Korvane::Client {

void ThemeAudioTrigger::Dispatch() const {
    // The name has to equal a key in AudioHandlers(), and the struct has to be the exact type that
    // this key's handler casts to.
    AudioWrapper::Instance().PostEventArgs("ThemeAudioTriggeredEventArgs",
                                           ThemeAudioTriggeredEventArgs{theme, environment});
}

void AmbienceEmitter::Created() { AudioWrapper::Instance().PostEvent(ambienceEmitter, object()); }

void AmbienceEmitter::Destroyed() { Engine::SoundEngine::Get().Unregister(object()); }

void EditorBankLoader::LoadEditorBank() { AudioWrapper::Instance().LoadBank(data); }

void AnimationAudioHandler::PlaySound(const std::string& audioEvent) { AudioWrapper::Instance().PostEvent(audioEvent); }

void AnimationAudioHandler::PlayMusic(const std::string& audioEvent) {
    constexpr float FadeOut = 600; // milliseconds
    // Starts the fade of the old piece. The new one is requested right after, without waiting the
    // 600 ms.
    AudioWrapper::Instance().StopMusic(FadeOut);
    AudioWrapper::Instance().PlayMusic(audioEvent);
}

void AnimationAudioHandler::PlayVictoryStars(int star) {
    // Set before the post, because the switch selects what the event plays: star 2 gives "Star_2".
    AudioWrapper::Instance().SetSwitch("SG_Battle_Star", "Star_" + std::to_string(star));
    PlaySound("UI_Battle_Star");
}

} // namespace Korvane::Client
