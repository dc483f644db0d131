/*
 * Loads the default bank through the wrapper on initialization, and passes later folder and bank
 * requests unchanged to the injected path provider.
 */
#include "client/presentation/audio/AudioLoader.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/presentation/audio/AudioPathProviders.h"

namespace Korvane::Client {

void AudioLoader::Initialize() { AudioWrapper::Instance().LoadBank("DefaultSoundBank"); }

void AudioLoader::AddBasePath(const std::string& fileName) { _audioPathProvider.AddBasePath(fileName); }

void AudioLoader::Load(const std::string& fileName) { _audioPathProvider.Load(fileName); }

} // namespace Korvane::Client
