/*
 * Wraps a popup's name in its argument struct and posts it under the event name whose handler
 * expects that type.
 */
#include "client/presentation/audio/AudioEventArgs.h"
#include "client/foundation/audio/IAudioWrapper.h"

namespace Korvane::Client {

void PostFullscreenPopupAudioEvent(std::string popup) {
    AudioWrapper::Instance().PostEventArgs("OnFullscreenPopupAudioEvent",
                                           OnFullscreenPopupAudioEventArgs{std::move(popup)});
}

} // namespace Korvane::Client
