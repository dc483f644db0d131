#include "client/platform/notifications/GameNotificationsManager.h"
#include "client/foundation/log/ILog.h"
#include "client/platform/notifications/INotificationCenter.h"
#include "client/platform/notifications/PendingNotificationsFile.h"
#include "common/checks/Checks.h"
#include "common/lists/Lists.h"
#include "common/tasks/Clock.h"
#include "engine/frame/World.h"
#include <fmt/format.h>
#include <ranges>

namespace Korvane::Client {
using Pending = GameNotificationsManager::Pending;

static std::optional<int> IdOf(const Pending& pending) { return pending->Notification.Id; }

static bool IsDueBefore(const GameNotification& notification, DateTime time) {
    return notification.DeliveryTime && *notification.DeliveryTime < time;
}

void GameNotificationsManager::Created() { object().MakePersistent(); }

void GameNotificationsManager::Initialize() {
    if (std::exchange(_initialized, true)) throw InvalidOperationException("NotificationsManager already initialized.");
    auto& world = Engine::World::Get();
    Listen(world.Paused, [this] { OnBackground(); });
    Listen(world.Resumed, [this] { OnForeground(); });
    Listen(_center->Received, [this](const GameNotification& notification) { OnNotificationReceived(notification); });
    OnForeground();
}

void GameNotificationsManager::VerifyInitialized() const {
    if (!_initialized) throw InvalidOperationException("Must call Initialize() first.");
}

void GameNotificationsManager::RegisterChannels(const std::vector<GameNotificationChannel>& channels) {
    VerifyInitialized();
    if (!channels.empty()) _defaultChannelId = channels.front().Id;
    for (const auto& channel : channels) _center->RegisterChannel(channel);
}

// ---- scheduling

Pending GameNotificationsManager::ScheduleNotification(const GameNotificationTemplate& notification) {
    GameNotification created{.Type = notification.Type,
                             .Title = notification.Title,
                             .Body = notification.Body,
                             .DeliveryTime = notification.DeliveryTime,
                             .DeliveredChannel =
                                 notification.Channel.empty() ? _defaultChannelId : notification.Channel};
    if (auto earlier = GetFirstScheduledNotificationOfType(notification.Type))
        return UpdateScheduledNotification(std::move(earlier), std::move(created));
    return ScheduleNotification(std::move(created));
}

Pending GameNotificationsManager::ScheduleNotification(GameNotification notification) {
    VerifyInitialized();
    if (!Has(OperatingMode::Queue) || !notification.DeliveryTime)
        Send(notification);
    else if (!notification.Id)
        notification.Id = NewId();
    return Add(std::move(notification));
}

Pending GameNotificationsManager::UpdateScheduledNotification(Pending pending, GameNotification notification) {
    VerifyInitialized();
    notification.Id = IdOf(VerifyNotNull(pending, "pending"));
    if (!notification.Id) throw InvalidOperationException("The notification doesn't have a valid Id.");
    notification.Scheduled = pending->Notification.Scheduled; // a queued one stays queued
    if (notification.Scheduled) {
        _center->Update(*notification.Id, notification, _defaultChannelId);
        Log::Instance().Info(
            fmt::format("Successfully updated scheduled notification {}({})", notification.Title, *notification.Id));
    }
    std::erase(_pending, pending);
    return Add(std::move(notification));
}

Pending GameNotificationsManager::Add(GameNotification notification) {
    return _pending.emplace_back(
        std::make_shared<PendingNotification>(PendingNotification{.Notification = std::move(notification)}));
}

/// Derived from the time, so that it differs from those of earlier runs.
int GameNotificationsManager::NewId() const {
    constexpr std::size_t Range = 1 << 30;
    auto id = int(std::hash<std::string>()(DateTimeProvider::UtcNow().ToString()) % Range);
    while (std::ranges::count(_pending, id, IdOf)) ++id;
    return id;
}

void GameNotificationsManager::Send(GameNotification& notification) {
    const int id = _center->Send(notification);
    notification.Id = id;
    notification.Scheduled = true;
    Log::Instance().Info(fmt::format("Successfully scheduled notification {}({})", notification.Title, id));
}

// ---- cancelling and looking up

void GameNotificationsManager::CancelNotification(LocalNotificationType type) {
    if (auto pending = GetFirstScheduledNotificationOfType(type)) CancelNotification(std::move(pending));
}

void GameNotificationsManager::CancelNotification(Pending pending) {
    VerifyInitialized();
    const auto id = IdOf(VerifyNotNull(pending, "pending"));
    if (!id) throw InvalidOperationException("Can't cancel notification because it doesn't have an ID.");
    _center->Cancel(*id);
    std::erase(_pending, pending);
}

void GameNotificationsManager::CancelNotifications(const PendingNotificationList& list) {
    VerifyInitialized();
    for (const auto& pending : PendingNotificationList(list)) CancelNotification(pending); // it may be `_pending`
}

void GameNotificationsManager::CancelAllNotifications() {
    VerifyInitialized();
    _center->CancelAll();
    _pending.clear();
}

void GameNotificationsManager::CancelAllNotifications(LocalNotificationType type) {
    CancelNotifications(GetAllScheduledNotificationsOfType(type));
}

Pending GameNotificationsManager::GetFirstScheduledNotificationOfType(LocalNotificationType type) const {
    const auto all = GetAllScheduledNotificationsOfType(type);
    return all.empty() ? nullptr : all.front();
}

PendingNotificationList GameNotificationsManager::GetAllScheduledNotificationsOfType(LocalNotificationType type) const {
    VerifyInitialized();
    auto found = _pending;
    std::erase_if(found, [type](const Pending& pending) { return pending->Notification.Type != type; });
    return found;
}

// ---- expiry and delivery

void GameNotificationsManager::Updated() {
    const auto hasExpired = [now = DateTimeProvider::UtcNow()](const Pending& pending) {
        return IsDueBefore(pending->Notification, now);
    };
    while (const auto expired = FindOrNull(std::views::reverse(_pending), hasExpired)) {
        std::erase(_pending, expired);
        LocalNotificationExpired(*expired);
    }
}

void GameNotificationsManager::OnNotificationReceived(const GameNotification& notification) {
    const auto delivered = FindOrNull(_pending, notification.Id, IdOf);
    if (!_inForeground || !delivered) return;
    std::erase(_pending, delivered);
    LocalNotificationDelivered(*delivered);
}

// ---- foreground and background

void GameNotificationsManager::OnForeground() {
    if (std::exchange(_inForeground, true)) return;
    _pending.clear();
    const bool clears = Has(OperatingMode::ClearOnForegrounding);
    if (clears) _center->CancelAll();
    if (clears && !Has(OperatingMode::RescheduleAfterClearing)) return;
    for (auto& notification : PendingNotificationsFile::Deserialize()) {
        if (notification.DeliveryTime <= DateTimeProvider::UtcNow()) continue;
        notification.Scheduled = !clears;
        if (clears)
            ScheduleNotification(std::move(notification))->Reschedule = true;
        else
            Add(std::move(notification));
    }
}

void GameNotificationsManager::OnBackground() {
    _inForeground = false;
    if (Has(OperatingMode::Queue)) SendQueued();
    const auto isRestored = [this](const PendingNotification& entry) {
        if (!Has(OperatingMode::ClearOnForegrounding)) return true;
        return Has(OperatingMode::RescheduleAfterClearing) && entry.Reschedule && entry.Notification.DeliveryTime;
    };
    auto saved = _pending;
    std::erase_if(saved, [&](const Pending& entry) { return !entry->Notification.Scheduled || !isRestored(*entry); });
    PendingNotificationsFile::Serialize(saved);
}

void GameNotificationsManager::SendQueued() {
    std::erase_if(_pending, [soon = DateTimeProvider::UtcNow() + MinimumNotificationTime](const Pending& pending) {
        return !pending->Notification.Scheduled && IsDueBefore(pending->Notification, soon);
    });
    const auto hasBadge = [](const Pending& pending) { return pending->Notification.BadgeNumber.has_value(); };
    const bool numbersBadges = useAutoBadge && std::ranges::none_of(_pending, hasBadge);
    if (numbersBadges)
        std::ranges::stable_sort(_pending, {},
                                 [](const Pending& pending) { return pending->Notification.DeliveryTime; });
    const auto isQueued = [](const Pending& pending) { return !pending->Notification.Scheduled; };
    int badge = int(std::ranges::count_if(_pending, isQueued));
    for (const auto& pending : std::views::reverse(_pending)) {
        if (!isQueued(pending)) continue;
        auto& notification = pending->Notification;
        if (numbersBadges) notification.BadgeNumber = badge--;
        Send(notification);
        if (numbersBadges) notification.BadgeNumber.reset();
    }
}

} // namespace Korvane::Client
