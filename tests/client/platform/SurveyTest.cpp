#include "client/platform/adapters/IAdsAdapter.h"
#include "client/platform/vantor/PlatformClient.h"
#include "tests/Player.h"

namespace Korvane::Client {

struct Survey : Vantor::Ads {
    using Ads::Ads, Ads::SetState;
    bool Show(const std::string& placement) override {
        SetState(placement, State::Shown);
        if (closesAtOnce) SetState(placement, State::Hidden);
        return true;
    }
    bool closesAtOnce = false;
};

struct SurveyTest : Engine::Player {
    Vantor::PlatformClient platform{"http://127.0.0.1:1/"}; // nobody listens there
};

TEST_F(SurveyTest, IsShownOnlyWhenItIsReadyAndEndsWhenItIsClosed) {
    auto owned = std::make_unique<Survey>(platform);
    auto& survey = *owned;
    AdsAdapter ads(std::move(owned), "survey");
    Wait(0.1); // nobody answers: the placement has failed
    EXPECT_TRUE(ads.ShowSurvey(true).done());

    survey.SetState("survey", Vantor::Ads::State::Ready);
    EXPECT_TRUE(ads.ShowSurvey(false).done()); // the tutorial goes on
    const auto shown = ads.ShowSurvey(true);
    survey.SetState("other", Vantor::Ads::State::Hidden);
    Wait(2.5);
    EXPECT_FALSE(shown.done());
    survey.SetState("survey", Vantor::Ads::State::Hidden);
    Wait(0.6);
    EXPECT_TRUE(shown.done());

    survey.closesAtOnce = true;
    survey.SetState("survey", Vantor::Ads::State::Ready);
    EXPECT_TRUE(ads.ShowSurvey(true).done());
}

} // namespace Korvane::Client
