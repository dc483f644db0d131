#pragma once
#include "client/foundation/audio/IAudioWrapper.h"

namespace Korvane::Client {

inline constexpr const char* VoiceEventPrefix = "Voice_";

/// Says a few syllables in the voice of a hero, an enemy or somebody else in the story. That is the asset id or, in a
/// conversation, the name of the speaker's picture.
inline void PlayVoice(const std::string& speaker) { AudioWrapper::Instance().PostEvent(VoiceEventPrefix + speaker); }

} // namespace Korvane::Client
