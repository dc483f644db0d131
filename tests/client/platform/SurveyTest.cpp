#include "client/platform/adapters/IAdsAdapter.h"
#include "tests/client/platform/PlatformTest.h"

namespace Korvane::Client {

struct Survey : Vantor::Ads {
    using Ads::Ads, Ads::SetState;
    bool Show(const std::string& placement) override {
        SetState(placement, State::Shown);
        return true;
    }
};

struct SurveyTest : PlatformTest {
    Vantor::PlatformClient platform{"http://127.0.0.1:1/"};
    Engine::World world;
    void Pass(double seconds) {
        clock.Advance(std::chrono::duration_cast<TimeSpan>(std::chrono::duration<double>(seconds)));
        MainQueue::Current().WaitForWorkers();
        world.Frame(seconds);
    }
};

TEST_F(SurveyTest, IsShownOnlyWhenItIsReadyAndEndsWhenItIsClosed) {
    auto owned = std::make_unique<Survey>(platform);
    auto& survey = *owned;
    AdsAdapter ads(std::move(owned), "survey");
    Pass(0.1); // nobody answers: the placement has failed
    EXPECT_TRUE(ads.ShowSurvey(true).done());

    survey.SetState("survey", Vantor::Ads::State::Ready);
    EXPECT_TRUE(ads.ShowSurvey(false).done()); // the tutorial goes on
    const auto shown = ads.ShowSurvey(true);
    survey.SetState("other", Vantor::Ads::State::Hidden);
    for (int i = 0; i < 5; ++i) Pass(0.5);
    EXPECT_FALSE(shown.done());
    survey.SetState("survey", Vantor::Ads::State::Hidden);
    Pass(0.5);
    Pass(0.1);
    EXPECT_TRUE(shown.done());
}

} // namespace Korvane::Client
