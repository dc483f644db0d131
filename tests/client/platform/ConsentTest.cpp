#include "client/foundation/tasks/ExponentialBackoffCalculator.h"
#include "client/platform/VantorService.h"
#include "client/platform/VantorSettings.h"
#include "client/platform/vantor/Dialogs.h"
#include "engine/device/Folders.h"
#include "tests/client/ScreensTest.h"
#include "client/foundation/messages/ITinyMessengerService.h"

namespace Korvane::Client {

struct ConsentTest : ScreensTest {
    TempFolder data;
    VantorSettings settings;
    const ExponentialBackoffCalculator backoff;
    VantorService vantor{settings, backoff, container.Get<ITinyMessengerService>()};
    ConsentTest() { Engine::Folders::SetData(data.path); }
};

TEST_F(ConsentTest, TermsAreShownUntilAccepted) {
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

TEST(PrivacyWeb, EscapesQueryParameters) {
    EXPECT_EQ(Vantor::PrivacyWeb::AddressOf("http://host/platform/",
                                            {{"token", ""}, {"appId", "a&token=b"}, {"locale", "en-US"}}),
              "http://host/platform/privacyweb/index.html?appId=a%26token%3Db&locale=en-US");
}

} // namespace Korvane::Client
