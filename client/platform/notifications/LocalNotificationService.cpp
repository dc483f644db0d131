#include "client/platform/notifications/LocalNotificationService.h"
#include "client/foundation/log/ILog.h"
#include "common/data/Files.h"
#include "common/json/Json.h"
#include "common/tasks/Clock.h"
#include "engine/device/Folders.h"
#include "engine/frame/World.h"
#include <fmt/format.h>

namespace Korvane::Client {

/// An entry of the notifications file.
struct PendingNotification {
    bool Reschedule = true;
    GameNotification Notification;
};
BOOST_DESCRIBE_STRUCT(PendingNotification, (), (Reschedule, Notification))

/// The file is next to the data folder, not in it. Existing installations rely on that.
static std::filesystem::path FilePath() { return Engine::Folders::Data().string() + "notifications.txt"; }

static void LogNotification(const char* what, const GameNotification& notification) {
    Log::Instance().Info(fmt::format("{}{}({})", what, notification.Title, *notification.Id));
}

void LocalNotificationService::Initialize() {
    if (!_subscriptions.empty())
        throw InvalidOperationException("The LocalNotificationService has already been initialized.");
    auto& world = Engine::World::Get();
    _subscriptions.push_back(world.Ticked.Subscribe([this] { DropExpired(); }));
    _subscriptions.push_back(world.Paused.Subscribe([this] { OnBackground(); }));
    _subscriptions.push_back(world.Resumed.Subscribe([this] { OnForeground(); }));
    _subscriptions.push_back(_platform.NotificationReceived.Subscribe([this](int id) { OnDelivered(id); }));
    OnForeground();
}

void LocalNotificationService::VerifyInitialized() const {
    if (_subscriptions.empty())
        throw InvalidOperationException("The LocalNotificationService has not been initialized.");
}

void LocalNotificationService::RegisterChannels(const std::vector<GameNotificationChannel>& channels) {
    VerifyInitialized();
    _platform.RegisterChannels(channels);
}

void LocalNotificationService::ScheduleNotification(GameNotification notification) {
    VerifyInitialized();
    const auto earlier = std::ranges::find(_pending, notification.Type, &GameNotification::Type);
    if (earlier != _pending.end()) {
        notification.Id = earlier->Id;
        notification.Scheduled = earlier->Scheduled && _platform.ScheduleNotification(notification);
        _pending.erase(earlier);
    }
    if (!notification.Id) {
        const auto now = DateTimeProvider::UtcNow().ToString();
        notification.Id = int(std::hash<std::string>()(now) & 0x7FFFFFFF);
    }
    _pending.push_back(std::move(notification));
}

void LocalNotificationService::CancelNotification(LocalNotificationType type) {
    VerifyInitialized();
    std::erase_if(_pending, [&](const GameNotification& notification) {
        if (notification.Type != type) return false;
        _platform.CancelNotification(*notification.Id);
        return true;
    });
}

void LocalNotificationService::CancelAllNotifications() {
    VerifyInitialized();
    _platform.CancelAllScheduledNotifications();
    _pending.clear();
}

void LocalNotificationService::DropExpired() {
    const auto now = DateTimeProvider::UtcNow();
    std::erase_if(_pending, [&](const GameNotification& notification) {
        if (notification.DeliveryTime >= now) return false;
        LogNotification("Local notification expired: ", notification);
        return true;
    });
}

void LocalNotificationService::OnDelivered(int id) {
    if (!_isInForeground) return;
    std::erase_if(_pending, [&](const GameNotification& notification) {
        if (notification.Id != id) return false;
        LogNotification("Local notification delivered: ", notification);
        return true;
    });
}

/// Cancels the system's notifications and reloads the pending ones from the file.
void LocalNotificationService::OnForeground() {
    _isInForeground = true;
    _pending.clear();
    _platform.CancelAllScheduledNotifications();
    const auto file = ReadFile(FilePath());
    if (!file) return;
    CatchAndLog("the file of notifications", [&] {
        for (const auto& entry : json::parse(*file).as_array()) {
            const auto* nested = entry.as_object().if_contains("Notification"); // absent in older files
            GameNotification notification;
            ReadJson(nested ? *nested : entry, notification, JsonLocation{.strict = false});
            notification.Scheduled = false;
            if (notification.DeliveryTime > DateTimeProvider::UtcNow()) _pending.push_back(std::move(notification));
        }
    });
}

void LocalNotificationService::OnBackground() {
    _isInForeground = false;
    const auto soon = DateTimeProvider::UtcNow() + MinimumNotificationTime;
    std::erase_if(_pending, [&](const GameNotification& notification) {
        return !notification.Scheduled && notification.DeliveryTime < soon;
    });
    ScheduleWithSystem();
    std::vector<PendingNotification> entries;
    for (const auto& notification : _pending)
        if (notification.Scheduled) entries.push_back({.Notification = notification});
    ReplaceFile(FilePath(), ToJson(entries));
}

/// Numbers the badges in delivery order, unless a notification has its own badge number.
void LocalNotificationService::ScheduleWithSystem() {
    std::ranges::stable_sort(_pending, {}, &GameNotification::DeliveryTime);
    const bool autoNumberBadges =
        std::ranges::none_of(_pending, [](const auto& each) { return each.BadgeNumber.has_value(); });
    int badge = 0;
    for (auto& notification : _pending) {
        if (notification.Scheduled) continue;
        auto shown = notification;
        if (autoNumberBadges) shown.BadgeNumber = ++badge;
        notification.Scheduled = _platform.ScheduleNotification(shown);
        if (notification.Scheduled) LogNotification("Successfully scheduled notification ", notification);
    }
}

} // namespace Korvane::Client
