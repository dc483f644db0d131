#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/tasks/ExponentialBackoffCalculator.h"
#include "client/platform/VantorService.h"
#include "client/platform/VantorSettings.h"
#include "client/platform/vantor/Dialogs.h"
#include "client/platform/vantor/PlatformClient.h"
#include "client/platform/vantor/Session.h"
#include "engine/device/Device.h"
#include "engine/device/Folders.h"
#include "tests/client/ScreensTest.h"

namespace Korvane::Client {

struct ConsentTest : ScreensTest {
    TempFolder data;
    VantorSettings settings;
    const ExponentialBackoffCalculator backoff;
    VantorService vantor{settings, backoff, container.Get<ITinyMessengerService>()};
    ConsentTest() { Engine::Folders::SetData(data.path); }
};

TEST_F(ConsentTest, TermsAreShownUntilAccepted) {
    EXPECT_EQ(Vantor::TosDialog("en-US").Show().Result(), Vantor::TosDialog::TosState::TosStateUnknown);
    const auto ask = [&](const char* answer) {
        const auto asking = vantor.HandleRequiredConsents("en-US");
        Wait(0.6);
        Picture("terms");
        Tap(answer);
        Wait(0.6);
        return asking.Result();
    };
    EXPECT_FALSE(ask("Decline"));
    EXPECT_TRUE(ask("Accept"));
    EXPECT_TRUE(vantor.HandleRequiredConsents("en-US").Result()); // no dialog this time
}

TEST_F(ConsentTest, PrivacyPageIdentifiesTheAppAndTheLocale) {
    Vantor::PlatformClient platform("http://host/platform/");
    const Vantor::Session session(platform, {.ServerUrl = "http://host/platform/", .ClientId = "a&token=b"});
    EXPECT_EQ(Vantor::PrivacyWeb::AddressOf(session, "da", "", {{"topic", "age"}, {"from", ""}}),
              "http://host/platform/privacyweb/index.html?appId=a%26token%3Db&locale=da&topic=age&from=");
    EXPECT_EQ(Vantor::PrivacyWeb::AddressOf(session, "", "http://other/", {}),
              "http://other/privacyweb/index.html?appId=a%26token%3Db&locale=" + Device::Get().locale);
}

} // namespace Korvane::Client
