#include "client/foundation/dialogs/overlays/FullScreenFlash.h"
#include "engine/frame/World.h"

namespace Korvane::Client {

void FullScreenFlash::Construct(ITinyMessengerService& messenger) {
    AddSubscription(messenger.Subscribe<FlashScreenMessage>([this](const FlashScreenMessage& message) {
        if (!running()) return;
        _flash.Stop();
        _flash = Start(PlayFlash(message));
    }));
}

Routine FullScreenFlash::PlayFlash(FlashScreenMessage message) {
    _image->color = message.Color;
    _image->color.a *= message.Curve.At(0);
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
