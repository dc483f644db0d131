#pragma once

namespace Common {
class ISignalBusAdapter;
}

namespace Korvane::Client {
class ILocalNotificationService;
class IResourceFacade;
struct PlayerResourceChangedSignal;

/// Reminds the player when all energy is there again.
class EnergyNotificationScheduler {
public:
    EnergyNotificationScheduler(IResourceFacade& resourceFacade, ILocalNotificationService& localNotificationService,
                                Common::ISignalBusAdapter& signalBus)
        : _resourceFacade(resourceFacade), _localNotificationService(localNotificationService), _signalBus(signalBus) {}

    /// When the notifications have been initialised.
    void Initialize();

private:
    void OnEnergyChanged(const PlayerResourceChangedSignal& signal);
    IResourceFacade& _resourceFacade;
    ILocalNotificationService& _localNotificationService;
    Common::ISignalBusAdapter& _signalBus;
};

} // namespace Korvane::Client
