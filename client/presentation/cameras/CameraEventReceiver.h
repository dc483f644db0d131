#pragma once
#include "client/presentation/cameras/CameraMessages.h"
#include "engine/scene/Component.h"

namespace Engine {
class Animator;
}

namespace Korvane::Client {
using namespace Engine;
class ITinyMessengerService;

/// Turns camera events and shakes into triggers of its object's animator, whose layer 1 holds the shakes.
class CameraEventReceiver : public Component {
public:
    void Construct(ITinyMessengerService& messenger) { _messenger = &messenger; }
    void EvaluateAnimationEvent(const TriggerCameraEventMessage& message);
    void EvaluateCameraShakeEvent(const TriggerCameraShakeMessage& message);
    static const char* GetCameraShakeNameByDuration(float duration);
    BOOST_DESCRIBE_CLASS(CameraEventReceiver, (Component), (), (), ())

protected:
    void Created() override;

private:
    ITinyMessengerService* _messenger = nullptr;
    Ref<Animator> _animator;
};

} // namespace Korvane::Client
