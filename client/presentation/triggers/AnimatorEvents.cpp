/*
 * Forwards animator callbacks as messages through PublishFromAnimation. The two state behaviours
 * send only their configured name, so listeners cannot tell from the message which animator fired.
 */
#include "client/presentation/triggers/AnimatorEvents.h"
#include "client/presentation/triggers/AnimationMessages.h"

namespace Korvane::Client {

void TriggerEventOnEnterState::Entered(Animator&) const { PublishFromAnimation(TriggerAnimationMessage(_eventName)); }

void TriggerEventOnExitState::Exited(Animator&) const { PublishFromAnimation(TriggerAnimationMessage(_eventName)); }

void CharacterAnimationEventReceiver::LevelUpComplete() { PublishFromAnimation(LevelUpCompleteMessage()); }

} // namespace Korvane::Client
