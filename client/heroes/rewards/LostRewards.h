#pragma once
#include "common/container/Services.h"
#include "common/events/Event.h"
#include "common/tasks/Task.h"

namespace Korvane::Client {
using namespace Common;
class FtueService;
class IPlayerProfileService;
class IResourceFacade;
class ITinyMessengerService;
class IUiService;

/// A request whose reply is lost ends the session, although the gateway may have granted something, as when a chest was
/// opened. The hub shows it after the next start, and again until the player has closed it.
class LostRewards : public IInitializable, public Service {
public:
    LostRewards(ITinyMessengerService& messenger, IResourceFacade& resources, IPlayerProfileService& profile,
                const FtueService& tutorial, IUiService& uiService)
        : _messenger(messenger), _resources(resources), _profile(profile), _tutorial(tutorial), _uiService(uiService) {}

    void Initialize() override;
    /// Ends when the player has closed it, or at once if there is nothing.
    Task<> ShowAsync();

private:
    /// Where the settings hold the player's balances before the error. Another account may use the same folder.
    std::string BalancesKey() const;
    void RememberBalances() const;

    ITinyMessengerService& _messenger;
    IResourceFacade& _resources;
    IPlayerProfileService& _profile;
    const FtueService& _tutorial;
    IUiService& _uiService;
    Subscription _connectionLost;
};

} // namespace Korvane::Client
