/*
 * Plays camera motions by firing animator triggers in response to messages. Created needs the
 * messenger from Construct, so Construct has to run first.
 */
#include "client/presentation/cameras/CameraEventReceiver.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "engine/animation/animator/Animator.h"

namespace Korvane::Client {

void CameraEventReceiver::Created() {
    _animator = object().Get<Animator>();
    // Without an animator nothing is subscribed, so no message reaches the handlers, which use it
    // unchecked.
    if (!_animator) return;
    AddSubscription(
        _messenger->Subscribe<TriggerCameraShakeMessage>([this](auto& message) { EvaluateCameraShakeEvent(message); }));
    AddSubscription(
        _messenger->Subscribe<TriggerCameraEventMessage>([this](auto& message) { EvaluateAnimationEvent(message); }));
}

void CameraEventReceiver::EvaluateAnimationEvent(const TriggerCameraEventMessage& message) {
    // The animator's trigger names have to match the enumerator names.
    _animator->SetTrigger(std::string(NameOf(message.EventType)));
}

void CameraEventReceiver::EvaluateCameraShakeEvent(const TriggerCameraShakeMessage& message) {
    constexpr std::size_t ShakeLayer = 1;
    _animator->SetTrigger(GetCameraShakeNameByDuration(message.Duration));
    // The weight stays at this strength until the next shake sets another.
    _animator->SetLayerWeight(ShakeLayer, message.Strength);
}

const char* CameraEventReceiver::GetCameraShakeNameByDuration(float duration) {
    // Exactly 0.5 still counts as short.
    return duration > 0.5f ? "CameraShakeLongTrigger" : "CameraShakeShortTrigger";
}

} // namespace Korvane::Client
