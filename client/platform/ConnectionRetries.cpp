/*
 * Publishes the failure message, then suspends the awaiting caller for good.
 */
#include "client/platform/ConnectionRetries.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/messages/Messages.h"

namespace Korvane::Client {

// NOLINTNEXTLINE(*-reference-coroutine-parameters): not used after the wait
Task<> GiveUpConnecting(ITinyMessengerService& messenger) {
    messenger.Publish(LoadingEventMessage("Failed to connect. Try again later..."));
    // Local to this coroutine and not completed by it, so the wait below cannot end.
    const Completion<> never;
    co_await never.task();
}

} // namespace Korvane::Client
