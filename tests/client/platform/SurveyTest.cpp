#include "client/platform/adapters/IAdsAdapter.h"
#include "client/platform/vantor/PlatformClient.h"
#include "tests/Player.h"
#include "tests/common/LoopbackServer.h"

namespace Korvane::Client {

struct FakeSurveyAds : Vantor::Ads {
    using Ads::Ads, Ads::SetState;
    bool Show(const std::string& placement) override {
        SetState(placement, State::Shown);
        if (closesAtOnce) SetState(placement, State::Hidden);
        return true;
    }
    bool closesAtOnce = false;
};

using SurveyTest = Engine::Player;

TEST_F(SurveyTest, ShowSurveyWaitsOnlyWhileASurveyIsOpen) {
    LoopbackServer<> server;
    int loadings = 0;
    server.Post("/ads/1/placements", [&](const httplib::Request&, httplib::Response& response) {
        response.status = ++loadings == 1 ? 503 : 204; // the first one fails
    });
    server.Start();
    Vantor::PlatformClient platform(server.Address() + "/");
    auto owned = std::make_unique<FakeSurveyAds>(platform);
    auto& survey = *owned;
    AdsAdapter ads(std::move(owned), "survey");
    Wait(0.1);
    EXPECT_EQ(ads.GetState("survey"), Vantor::Ads::State::Failed);
    EXPECT_TRUE(ads.ShowSurvey(true).done()); // it isn't ready
    Vantor::Application::Get().Suspend();
    Vantor::Application::Get().Activate(); // loads it again
    Wait(0.1);
    EXPECT_EQ(ads.GetState("survey"), Vantor::Ads::State::Hidden);

    survey.SetState("survey", Vantor::Ads::State::Ready);
    EXPECT_TRUE(ads.ShowSurvey(false).done()); // the tutorial isn't done
    const auto shown = ads.ShowSurvey(true);
    survey.SetState("other", Vantor::Ads::State::Failed);
    Wait(2.5);
    EXPECT_FALSE(shown.done());
    survey.SetState("survey", Vantor::Ads::State::Hidden);
    survey.SetState("survey", Vantor::Ads::State::Ready); // the next one
    Wait(0.6);
    EXPECT_TRUE(shown.done());

    survey.closesAtOnce = true;
    survey.SetState("survey", Vantor::Ads::State::Ready);
    EXPECT_TRUE(ads.ShowSurvey(true).done());
}

} // namespace Korvane::Client
