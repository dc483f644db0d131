#pragma once
#include "common/container/Services.h"
#include "common/events/Event.h"

namespace Korvane::Client {
class FtueService;
class ITinyMessengerService;

/// Locks the tutorial when the connection error dialog opens.
class FtueConnectionErrorHandler : public Common::IInitializable {
public:
    FtueConnectionErrorHandler(ITinyMessengerService& messenger, FtueService& ftueService)
        : _messenger(messenger), _ftueService(ftueService) {}
    void Initialize() override;

private:
    ITinyMessengerService& _messenger;
    FtueService& _ftueService;
    Common::Subscription _subscription;
};

} // namespace Korvane::Client
