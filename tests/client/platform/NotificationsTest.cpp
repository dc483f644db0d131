#include "client/heroes/resources/IResourceFacade.h"
#include "client/heroes/resources/EnergyNotificationScheduler.h"
#include "client/platform/notifications/LocalNotificationService.h"
#include "common/events/SignalBus.h"
#include "common/tasks/Clock.h"
#include "engine/device/Folders.h"
#include "tests/client/PlatformTest.h"

namespace Korvane::Client {
using namespace testing;

/// Records the scheduled notifications by id.
struct FakeNotificationsPlatform : IGameNotificationsPlatform {
    std::map<int, GameNotification> scheduled;
    void RegisterChannels(const std::vector<GameNotificationChannel>&) override {}
    bool ScheduleNotification(const GameNotification& notification) override {
        scheduled[*notification.Id] = notification;
        return true;
    }
    void CancelNotification(int id) override { scheduled.erase(id); }
    void CancelAllScheduledNotifications() override { scheduled.clear(); }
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
    InstalledWorld world{data};
    SignalBus bus;
    FakeNotificationsPlatform phone;
    FakeEnergyFacade energy;
    LocalNotificationService notifications{phone};
    EnergyNotificationScheduler scheduler{energy, notifications, bus};

    NotificationsTest() {
        bus.Declare<PlayerResourceChangedSignal>();
        notifications.Initialize();
        scheduler.Initialize();
    }
    ~NotificationsTest() override { std::filesystem::remove(data.path.string() + "notifications.txt"); }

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
    ASSERT_THAT(phone.scheduled, ElementsAre(Key(id)));
    EXPECT_EQ(phone.scheduled[id].DeliveryTime, reported.DeliveryTime);

    world.Resumed();
    SetEnergy(103); // a gift
    world.Paused();
    EXPECT_THAT(phone.scheduled, IsEmpty());
}

TEST_F(NotificationsTest, DropsANotificationThatIsDueTooSoon) {
    notifications.ScheduleNotification({.Title = "Soon", .DeliveryTime = clock.UtcNow() + std::chrono::seconds(1)});
    world.Paused();
    EXPECT_THAT(phone.scheduled, IsEmpty());
}

TEST_F(NotificationsTest, DropsANotificationWhoseTimeHasPassed) {
    notifications.ScheduleNotification({.Title = "Later", .DeliveryTime = clock.UtcNow() + std::chrono::minutes(1)});
    world.Paused();
    EXPECT_THAT(phone.scheduled, SizeIs(1));
    clock.Advance(std::chrono::hours(1));
    world.Resumed();
    world.Paused();
    EXPECT_THAT(phone.scheduled, IsEmpty());
}

} // namespace Korvane::Client
