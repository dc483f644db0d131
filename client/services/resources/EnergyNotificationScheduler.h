#pragma once

namespace Common {
class ISignalBusAdapter;
}

namespace Korvane::Client {
class ILocalNotificationService;
class IResourceFacade;
struct PlayerResourceChangedSignal;

/// Schedules a local notification for the time at which energy is full.
class EnergyNotificationScheduler {
public:
    EnergyNotificationScheduler(IResourceFacade& resourceFacade, ILocalNotificationService& localNotificationService,
                                Common::ISignalBusAdapter& signalBus)
        : _resourceFacade(resourceFacade), _localNotificationService(localNotificationService), _signalBus(signalBus) {}

    /// Call it after the notification service is initialized.
    void Initialize();

private:
    void OnEnergyChanged(const PlayerResourceChangedSignal& signal);
    IResourceFacade& _resourceFacade;
    ILocalNotificationService& _localNotificationService;
    Common::ISignalBusAdapter& _signalBus;
};

} // namespace Korvane::Client
