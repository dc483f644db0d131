#include "app/gallery/studios/GalleryGachaListener.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/presentation/triggers/AnimationMessages.h"
#include "common/container/ServiceLocator.h"
#include "engine/animation/animator/Animator.h"

namespace Korvane {
using namespace Client;

void GalleryGachaListener::Created() {
    auto& messenger = ServiceLocator<ITinyMessengerService>::Service();
    const auto animator = object().Get<Animator>();
    AddSubscription(messenger.Subscribe<TriggerShowGachaResultMessage>([=](auto&) { animator->SetTrigger("Result"); }));
    AddSubscription(
        messenger.Subscribe<TriggerActiveGachaCloseButtonMessage>([=](auto&) { animator->SetTrigger("CloseButton"); }));
}

} // namespace Korvane
