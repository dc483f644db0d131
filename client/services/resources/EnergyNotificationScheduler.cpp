#include "client/services/resources/EnergyNotificationScheduler.h"
#include "client/platform/notifications/LocalNotifications.h"
#include "client/services/resources/IResourceFacade.h"
#include "common/events/SignalBus.h"
#include "common/tasks/Clock.h"

namespace Korvane::Client {

static const GameNotificationChannel EnergyFullNotificationChannel{"EnergyFullChannelId", "EnergyFullChannelName",
                                                                   "EnergyFullChannelDescription"};

void EnergyNotificationScheduler::Initialize() {
    _resourceFacade.Get(ResourceIds::CampaignEnergy); // throws without energy in the game data
    _localNotificationService.RegisterChannels({EnergyFullNotificationChannel});
    _signalBus.Subscribe<PlayerResourceChangedSignal>({*this, &EnergyNotificationScheduler::OnEnergyChanged});
}

void EnergyNotificationScheduler::OnEnergyChanged(const PlayerResourceChangedSignal& signal) {
    if (signal.PlayerResource->ResourceId != ResourceIds::CampaignEnergy) return;
    if (signal.PlayerResource == signal.PreviousPlayerResource)
        throw ArgumentException("Previous energy value was equal to new energy value.");
    const auto energy = _resourceFacade.Get(ResourceIds::CampaignEnergy);
    const bool isFull = energy.Amount() >= energy.Cap;
    const auto& previous = signal.PreviousPlayerResource;
    const bool wasSpent = previous && signal.PlayerResource->Amount < previous->Amount;
    if (isFull || !wasSpent) _localNotificationService.CancelNotification(LocalNotificationType::EnergyFull);
    if (isFull) return;
    const auto pending = _localNotificationService.ScheduleNotification(
        {.Title = "Energy is full",
         .Body = "Come back and use your energy",
         .DeliveryTime = DateTimeProvider::UtcNow() + std::chrono::minutes(TimeInMinutesUntilCapReached(energy)),
         .Channel = EnergyFullNotificationChannel.Id,
         .Type = LocalNotificationType::EnergyFull});
    pending->Reschedule = true; // or a short look at the game would lose the reminder
}

} // namespace Korvane::Client
