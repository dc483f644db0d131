/*
 * Turns moments of a timeline into messages. One-shot clips share a Make that wraps their Publish
 * in an instant behaviour, while the multi-hit clip counts its hits across updates.
 */
#include "client/presentation/triggers/TriggerClips.h"
#include "client/foundation/dialogs/overlays/FullScreenFlash.h"
#include "client/presentation/triggers/AnimationMessages.h"
#include "engine/animation/timeline/Signals.h"

namespace Korvane::Client {

std::unique_ptr<ClipBehaviour> MessageClip::Make(const ClipContext&) const {
    // The behaviour calls back into the clip asset, which must therefore outlive it.
    return std::make_unique<InstantBehaviour>([this] { Publish(); });
}

void SendAnimationEventAsset::Publish() const { PublishFromAnimation(TriggerAnimationMessage(TriggerName)); }

void TriggerDamageOnTarget::Publish() const {
    PublishFromAnimation(TriggerDamageOnTargetMessage(GetDamageEventIndexByTargetType(_type)));
}

void TriggerMultipleDamageOnTargetBehaviour::Updated(double, double) {
    // If `currentNumber` jumps from 1 to 3 after one hit, hits 2 and 3 go out in two successive
    // updates. A falling value publishes nothing.
    if (currentIntNumber >= std::lrint(currentNumber)) return; // halves round to the even neighbour
    PublishFromAnimation(TriggerMultipleDamageOnTargetMessage(targetIndex, int(numberOfTimes), ++currentIntNumber));
}

void TriggerFullScreenFlash::Publish() const {
    PublishFromAnimation(FlashScreenMessage(Color, Duration, AnimationCurve));
}

void TriggerShowGachaResult::Publish() const { PublishFromAnimation(TriggerShowGachaResultMessage()); }

void TriggerActiveGachaCloseButton::Publish() const { PublishFromAnimation(TriggerActiveGachaCloseButtonMessage()); }

} // namespace Korvane::Client
