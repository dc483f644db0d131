#include "client/foundation/tasks/ExponentialBackoffCalculator.h"
#include "client/platform/VantorService.h"
#include "client/platform/VantorSettings.h"
#include "client/platform/vantor/Dialogs.h"
#include "engine/device/Folders.h"
#include "tests/client/foundation/Screens.h"

namespace Korvane::Client {

struct Consents : Screens {
    TempFolder data;
    VantorSettings settings;
    const ExponentialBackoffCalculator backoff;
    VantorService vantor{settings, backoff, container.Get<ITinyMessengerService>()};
    Consents() { Engine::Folders::SetData(data.path); }
};

TEST_F(Consents, AreAskedForUntilTheyAreGiven) {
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
    EXPECT_TRUE(vantor.HandleRequiredConsents("en-US").Result()); // nobody is asked any more
}

TEST(PrivacyWeb, KeepsEachParameterInItsPlace) {
    EXPECT_EQ(Vantor::PrivacyWeb::AddressOf("http://host/platform/",
                                            {{"token", ""}, {"appId", "a&token=b"}, {"locale", "en-US"}}),
              "http://host/platform/privacyweb/index.html?appId=a%26token%3Db&locale=en-US");
}

} // namespace Korvane::Client
