#include "client/platform/Install.h"
#include "client/platform/notifications/GameNotificationsManager.h"
#include "client/platform/notifications/INotificationCenter.h"
#include "client/platform/notifications/LocalNotificationService.h"
#include "client/platform/notifications/PendingNotificationsFile.h"
#include "client/services/Install.h"
#include "client/services/resources/EnergyNotificationScheduler.h"
#include "client/services/resources/IResourceFacade.h"
#include "common/data/Files.h"
#include "common/events/SignalBus.h"
#include "common/tasks/Clock.h"
#include "engine/assets/DiContainerAdapter.h"
#include "tests/client/Game.h"
#include "tests/client/PlatformTest.h"

namespace Korvane::Client {
using namespace testing;

/// Records the scheduled notifications by id.
struct FakeNotificationCenter : INotificationCenter {
    std::map<int, GameNotification> scheduled;
    int lastId = 0;
    void RegisterChannel(const GameNotificationChannel&) override {}
    int Send(const GameNotification& notification) override {
        const int id = notification.Id.value_or(++lastId);
        scheduled[id] = notification;
        return id;
    }
    void Update(int id, const GameNotification& notification, const std::string&) override {
        scheduled.at(id) = notification;
    }
    void Cancel(int id) override { scheduled.erase(id); }
    void CancelAll() override { scheduled.clear(); }
};

struct FakeEnergyFacade : IResourceFacade {
    std::shared_ptr<Model::PlayerResource> balance = std::make_shared<Model::PlayerResource>();
    ResourceModel Get(const std::string&) override {
        auto energy = std::make_shared<Model::Resource>();
        energy->RechargeRate = 5;
        energy->RechargeAmount = 1;
        return {energy, balance, 100};
    }
    std::vector<ResourceModel> GetAll() override { return {}; }
    ResourceModel SoftCurrencyResource() override { return Get(""); }
    ResourceModel PlayerExperienceResource() override { return Get(""); }
    ResourceModel XpPotionResource() override { return Get(""); }
    void UpdateWithResults(const std::vector<std::shared_ptr<PlayerResource>>&, AnalyticsEventSource) override {}
};

struct NotificationsTest : PlatformTest {
    FakeNotificationCenter phone;
    InstalledWorld world{data};
    SignalBus bus;
    Container container;
    const Engine::DiContainerAdapter adapter{container};
    FakeEnergyFacade energy;
    LocalNotificationService notifications{adapter};
    EnergyNotificationScheduler scheduler{energy, notifications, bus};

    NotificationsTest() {
        RegisterPlatform();
        container.BindInstance<INotificationCenter>(phone);
        bus.Declare<PlayerResourceChangedSignal>();
        notifications.Initialize();
        scheduler.Initialize();
    }
    ~NotificationsTest() override { std::filesystem::remove(PendingNotificationsFile::Path()); }

    GameNotificationsManager& Manager() { return *world.FindAll<GameNotificationsManager>().at(0); }
    GameNotification DueIn(int minutes) { return {.DeliveryTime = clock.UtcNow() + std::chrono::minutes(minutes)}; }

    void SetEnergy(int amount) {
        const auto previous = std::exchange(energy.balance, std::make_shared<Model::PlayerResource>());
        energy.balance->ResourceId = ResourceIds::CampaignEnergy;
        energy.balance->Amount = amount;
        bus.Fire(PlayerResourceChangedSignal{energy.balance, previous});
    }
};

TEST_F(NotificationsTest, EnergyFullIsScheduledInTheBackground) {
    SetEnergy(90);
    SetEnergy(80);
    EXPECT_THAT(phone.scheduled, IsEmpty()); // still in the foreground
    world.Paused();
    ASSERT_THAT(phone.scheduled, SizeIs(1));
    const auto [id, reported] = *phone.scheduled.begin();
    EXPECT_EQ(reported.Title, "Energy is full");
    EXPECT_EQ(reported.DeliveryTime, clock.UtcNow() + std::chrono::minutes(100));
    EXPECT_EQ(reported.BadgeNumber, 1);

    clock.Advance(std::chrono::minutes(10));
    world.Resumed();
    EXPECT_THAT(phone.scheduled, IsEmpty());
    world.Paused(); // nothing has changed meanwhile
    ASSERT_THAT(phone.scheduled, ElementsAre(testing::Key(id)));
    EXPECT_EQ(phone.scheduled[id].DeliveryTime, reported.DeliveryTime);

    world.Resumed();
    SetEnergy(103); // a gift
    world.Paused();
    EXPECT_THAT(phone.scheduled, IsEmpty());
}

TEST_F(NotificationsTest, NumbersBadgesByDeliveryTime) {
    for (const int minutes : {3, 1, 2}) Manager().ScheduleNotification(DueIn(minutes));
    world.Paused();
    ASSERT_THAT(phone.scheduled, SizeIs(3));
    for (const auto& [id, notification] : phone.scheduled)
        EXPECT_EQ(notification.DeliveryTime, clock.UtcNow() + std::chrono::minutes(*notification.BadgeNumber));
}

TEST_F(NotificationsTest, DropsANotificationThatIsDueTooSoon) {
    notifications.ScheduleNotification({.Title = "Soon", .DeliveryTime = clock.UtcNow() + std::chrono::seconds(1)});
    world.Paused();
    EXPECT_THAT(phone.scheduled, IsEmpty());
}

TEST_F(NotificationsTest, DropsANotificationWhoseTimeHasPassed) {
    Manager().ScheduleNotification(DueIn(1))->Reschedule = true;
    world.Paused();
    EXPECT_THAT(phone.scheduled, SizeIs(1));
    clock.Advance(std::chrono::hours(1));
    world.Resumed();
    world.Paused();
    EXPECT_THAT(phone.scheduled, IsEmpty());
}

TEST_F(NotificationsTest, ModeDecidesWhatSurvivesAVisitToTheBackground) {
    using enum OperatingMode;
    const struct {
        OperatingMode mode;
        std::size_t scheduledAtOnce, pendingAfterwards, scheduledAfterwards;
    } cases[] = {{NoQueue, 2, 2, 2}, {Queue, 0, 2, 2}, {QueueAndClear, 0, 0, 0}, {QueueClearAndReschedule, 0, 1, 0}};
    for (const auto& each : cases) {
        SCOPED_TRACE(NameOf(each.mode));
        Manager().CancelAllNotifications();
        Manager().mode = each.mode;
        Manager().ScheduleNotification(DueIn(5))->Reschedule = true;
        Manager().ScheduleNotification(DueIn(3));
        EXPECT_THAT(phone.scheduled, SizeIs(each.scheduledAtOnce));
        world.Paused();
        EXPECT_THAT(phone.scheduled, SizeIs(2));
        world.Resumed();
        EXPECT_THAT(Manager().PendingNotifications(), SizeIs(each.pendingAfterwards));
        EXPECT_THAT(phone.scheduled, SizeIs(each.scheduledAfterwards));
    }
}

TEST_F(NotificationsTest, UpdatesInPlaceAndReportsDeliveryAndExpiry) {
    Manager().mode = OperatingMode::NoQueue;
    std::vector<std::string> reports;
    const auto delivered =
        Manager().LocalNotificationDelivered.Subscribe([&](auto&) { reports.emplace_back("delivered"); });
    const auto expired = Manager().LocalNotificationExpired.Subscribe([&](auto&) { reports.emplace_back("expired"); });
    SetEnergy(90);
    const int id = phone.scheduled.begin()->first;
    SetEnergy(80);
    EXPECT_EQ(phone.scheduled.at(id).DeliveryTime, clock.UtcNow() + std::chrono::minutes(100));

    Manager().ScheduleNotification(DueIn(1));
    phone.Received(Manager().GetFirstScheduledNotificationOfType(LocalNotificationType::EnergyFull)->Notification);
    clock.Advance(std::chrono::minutes(2));
    world.Frame(0.1);
    EXPECT_THAT(reports, ElementsAre("delivered", "expired"));
    EXPECT_THAT(Manager().PendingNotifications(), IsEmpty());
}

TEST_F(NotificationsTest, SkipsDamagedSavedNotifications) {
    SetEnergy(90);
    world.Paused();
    auto saved = json::parse(ReadFile(PendingNotificationsFile::Path()).value()).as_array();
    const auto sound = saved.at(0);
    auto& notification = saved.at(0).at("Notification").as_object();
    EXPECT_EQ(notification.at("Type"), 1);
    EXPECT_EQ(notification.at("BadgeNumber"), nullptr);
    notification["Id"] = nullptr;
    saved.push_back(nullptr);
    saved.push_back(sound);
    ReplaceFile(PendingNotificationsFile::Path(), json::serialize(saved));
    world.Resumed();
    EXPECT_THAT(Manager().PendingNotifications(), SizeIs(1));
    EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("a saved notification")));
}

struct InstalledNotificationsTest : ServicesTest {};

TEST_F(InstalledNotificationsTest, FollowTheGamesEnergy) {
    const Sandbox::LocalGateway gateway;
    Game game(data, gateway);
    InstallNotifications(Container::Global());
    InstallEnergyNotifications(Container::Global());
    GetService<ILocalNotificationService>().Initialize();
    GetService<EnergyNotificationScheduler>().Initialize();
    const auto& pending = game.world.Find<GameNotificationsManager>()->PendingNotifications();

    game.Give(ResourceIds::CampaignEnergy, -10);
    EXPECT_THAT(pending, SizeIs(1));
    game.Give(ResourceIds::CampaignEnergy, 100);
    EXPECT_THAT(pending, IsEmpty());
}

} // namespace Korvane::Client
