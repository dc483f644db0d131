#include "client/foundation/dialogs/FullScreenFlash.h"
#include "engine/frame/World.h"

namespace Korvane::Client {

void FullScreenFlash::Enabled() {
    _image->object().SetActive(false);
    _messages = _messenger->Subscribe<FlashScreenMessage>([this](const FlashScreenMessage& message) {
        _flash.Stop();
        _flash = Start(PlayFlash(message));
    });
}

void FullScreenFlash::Disabled() {
    _messages.End();
    _flash.Stop();
}

Routine FullScreenFlash::PlayFlash(FlashScreenMessage message) {
    _image->color = message.Color;
    _image->object().SetActive(true);
    for (float time = 0; time < 1;) {
        co_await NextFrame();
        time = message.Duration > 0 ? Clamp01(time + World::Get().deltaTime / message.Duration) : 1;
        _image->color.a = message.Curve.At(time) * message.Color.a;
    }
    co_await NextFrame();
    _image->object().SetActive(false);
}

} // namespace Korvane::Client
