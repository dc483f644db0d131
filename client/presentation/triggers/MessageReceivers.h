#pragma once
#include "engine/scene/Component.h"

namespace Korvane::Client {
using namespace Engine;
class ITinyMessengerService;

/// While it is enabled, reacts to each `TriggerAnimationMessage` whose name it lists. In a preview that
/// injects no services it stays still.
class TriggerAnimationMessageReceiverBase : public Component {
public:
    void Construct(ITinyMessengerService& messenger) { _messenger = &messenger; }
    void TryTriggerAnimation(const std::string& triggerName);
    BOOST_DESCRIBE_CLASS(TriggerAnimationMessageReceiverBase, (Component), (), (), (_triggerNames))

protected:
    virtual void OnTrigger(const std::string& triggerName) = 0;
    void Enabled() override;
    void Disabled() override { _subscription = {}; }

private:
    std::vector<std::string> _triggerNames;
    ITinyMessengerService* _messenger = nullptr;
    Subscription _subscription;
};

/// Plays the default animation of its object's `ClipAnimation` from the start.
class AnimationTriggerMessageReceiver : public TriggerAnimationMessageReceiverBase {
    void OnTrigger(const std::string&) override;
    BOOST_DESCRIBE_CLASS(AnimationTriggerMessageReceiver, (TriggerAnimationMessageReceiverBase), (), (), ())
};

/// Sets the trigger of the message's name on its object's animator.
class AnimatorTriggerMessageReceiver : public TriggerAnimationMessageReceiverBase {
    void OnTrigger(const std::string& triggerName) override;
    BOOST_DESCRIBE_CLASS(AnimatorTriggerMessageReceiver, (TriggerAnimationMessageReceiverBase), (), (), ())
};

} // namespace Korvane::Client
