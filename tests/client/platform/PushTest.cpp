#include "client/platform/push/PushNotificationsAdapter.h"
#include "tests/client/PlatformTest.h"
#include "tests/common/LoopbackServer.h"

namespace Korvane::Client {
using namespace testing;

struct FakeMessagingService : IMessagingService {
    explicit FakeMessagingService(std::vector<std::string>& calls) : calls(calls) {}
    void Connect() override { calls.push_back("connect"); }
    void Disconnect() override { calls.push_back("disconnect"); }
    void CheckActivityExtrasForClickedMessage() override { calls.push_back("check"); }
    std::vector<std::string>& calls;
};

struct PushTest : PlatformTest {
    std::vector<std::string> calls, requests;
    LoopbackServer<> server;
    DunmarNotifications notifications{[this](auto&) { return std::make_unique<FakeMessagingService>(calls); }};
    std::optional<Vantor::PlatformClient> platform;
    InstalledWorld world{data};

    PushTest() {
        server.Post(".*", [this](const httplib::Request& request, httplib::Response& response) {
            requests.push_back(request.target + " " + request.body);
            response.status = 204;
        });
        server.Start();
        platform.emplace(server.Address() + "/");
    }
    void Frames() {
        for (int i = 0; i < 3; ++i) {
            MainQueue::Current().WaitForWorkers();
            world.Frame(0.1);
        }
    }
    /// The native service calls back on its own threads.
    template <class F> void OnNativeThread(F report) { std::thread(report).join(); }
};

TEST_F(PushTest, RegistersTheDeviceToken) {
    const auto adapter = std::make_shared<PushNotificationsAdapter>(*platform, notifications);
    adapter->Initialize();
    OnNativeThread([&] { notifications.TokenReceived("device", true); });
    EXPECT_THAT(requests, IsEmpty()); // callbacks wait for the main thread
    Frames();
    EXPECT_THAT(requests, ElementsAre(R"(/push2/1/devices/register {"messageToken":"device","type":"FCM"})"));
}

TEST_F(PushTest, ReportsOnlyTappedCampaigns) {
    const auto adapter = std::make_shared<PushNotificationsAdapter>(*platform, notifications);
    adapter->Initialize();
    OnNativeThread([&] { notifications.NotificationReceived(R"({"campaignId": "early", "clicked": true})"); });
    Frames();
    EXPECT_THAT(requests, IsEmpty()); // the platform doesn't know the device yet
    OnNativeThread([&] { notifications.TokenReceived("device", true); });
    Frames();
    requests.clear();
    for (const auto* payload :
         {R"({"campaignId": "../a b", "clicked": true})", R"({"campaignId": "seen", "clicked": false})",
          R"({"campaignId": "", "clicked": true})", R"({"clicked": true})", "null", "{"})
        OnNativeThread([&] { notifications.NotificationReceived(payload); });
    Frames();
    EXPECT_THAT(requests, ElementsAre(R"(/push2/2/campaigns/..%2Fa%20b/feedback {"providerType":"FCM"})"));
}

TEST_F(PushTest, NativeServiceFollowsTheAppLifecycle) {
    const auto adapter = std::make_shared<PushNotificationsAdapter>(*platform, notifications);
    adapter->Initialize();
    OnNativeThread([&] { notifications.TokenReceived("device", true); });
    Frames();
    world.Resumed();
    world.Quit();
    EXPECT_THAT(calls, ElementsAre("connect", "check", "disconnect"));
}

TEST_F(PushTest, RegistersAgainAfterAFailure) {
    auto adapter = std::make_shared<PushNotificationsAdapter>(*platform, notifications);
    adapter->Initialize();
    adapter->Initialize();
    EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("Registration is pending!")));
    OnNativeThread([&] { notifications.RegistrationFailed("no network"); });
    Frames();
    EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("no network")));

    adapter->Initialize();
    OnNativeThread([&] { notifications.TokenReceived("device", true); });
    Frames();
    EXPECT_THAT(requests, ElementsAre(HasSubstr("/push2/1/devices/register")));
}

TEST_F(PushTest, UnregistersADeviceWithPushDisabled) {
    auto adapter = std::make_shared<PushNotificationsAdapter>(*platform, notifications);
    adapter->Initialize();
    OnNativeThread([&] { notifications.TokenReceived("device", false); });
    adapter = std::make_shared<PushNotificationsAdapter>(*platform, notifications); // the platform is initialized again
    adapter->Initialize();
    Frames();
    EXPECT_THAT(requests, ElementsAre("/push2/1/devices/unregister "));
}

} // namespace Korvane::Client
