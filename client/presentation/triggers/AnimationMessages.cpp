/*
 * Looks up the messenger on each call and drops the message without a trace if there is none.
 */
#include "client/presentation/triggers/AnimationMessages.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "common/container/ServiceLocator.h"

namespace Korvane::Client {

void PublishFromAnimation(const ITinyMessage& message) {
    if (auto* messenger = ServiceLocator<ITinyMessengerService>::Find()) messenger->Publish(message);
}

} // namespace Korvane::Client
