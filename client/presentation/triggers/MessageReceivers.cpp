/*
 * Connects the message bus to an object's animations. Construct has to run before Enabled, which
 * otherwise subscribes to nothing; matching names then reach OnTrigger of the derived class.
 */
#include "client/presentation/triggers/MessageReceivers.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/presentation/triggers/AnimationMessages.h"
#include "engine/animation/animator/Animator.h"
#include "engine/animation/timeline/TimelinePlayer.h"

namespace Korvane::Client {

void TriggerAnimationMessageReceiverBase::Enabled() {
    if (!_messenger) return;
    // The callback holds `this`, so Disabled has to drop the subscription.
    _subscription = _messenger->Subscribe<TriggerAnimationMessage>(
        [this](const auto& message) { TryTriggerAnimation(message.TriggerName); });
}

void TriggerAnimationMessageReceiverBase::TryTriggerAnimation(const std::string& triggerName) {
    // A name listed twice still triggers once.
    if (std::ranges::find(_triggerNames, triggerName) != _triggerNames.end()) OnTrigger(triggerName);
}

void AnimationTriggerMessageReceiver::OnTrigger(const std::string&) {
    // The object must carry a ClipAnimation.
    auto& animation = *object().Get<ClipAnimation>();
    animation.Play(animation.timeline);
}

void AnimatorTriggerMessageReceiver::OnTrigger(const std::string& triggerName) {
    object().Get<Animator>()->SetTrigger(triggerName);
}

} // namespace Korvane::Client
