#pragma once
#include "client/foundation/messages/ITinyMessengerService.h"
#include "engine/math/Curve.h"
#include "engine/ui/Graphic.h"

namespace Korvane::Client {
using namespace Engine;

/// Requests a full-screen flash.
struct FlashScreenMessage : SimpleTinyMessageBase {
    FlashScreenMessage(Engine::Color color, float duration, Engine::Curve curve)
        : Color(color), Duration(duration), Curve(std::move(curve)) {}
    Engine::Color Color;
    float Duration;      // in seconds
    Engine::Curve Curve; // of the alpha, over a time from 0 to 1
};

/// Plays the requested flashes while it is active. A new flash replaces a running one.
class FullScreenFlash : public Component {
public:
    void Construct(ITinyMessengerService& messenger);
    BOOST_DESCRIBE_CLASS(FullScreenFlash, (Component), (), (), (_image))

private:
    void Enabled() override { _image->object().SetActive(false); }
    Routine PlayFlash(FlashScreenMessage message);
    Ref<Image> _image;
    RoutineHandle _flash;
};

} // namespace Korvane::Client
