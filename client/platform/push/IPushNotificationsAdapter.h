#pragma once
#include "client/platform/adapters/IVantorAdapter.h"

namespace Korvane::Client {
namespace Vantor {
class PushNotifications;
}

/// Tells the platform where to push messages to, and which of them the player has tapped. It needs a phone; elsewhere
/// it stays silent.
class IPushNotificationsAdapter : public IVantorAdapter<Vantor::PushNotifications> {
public:
    virtual void Initialize() = 0;
};

} // namespace Korvane::Client
