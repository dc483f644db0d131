#include "client/platform/adapters/IAdsAdapter.h"
#include "client/platform/vantor/PlatformClient.h"
#include "tests/engine/WorldTest.h"

namespace Korvane::Client {
using Engine::WorldTest;
using State = Vantor::Ads::State;

/// The player closes it in the moment in which it opens.
struct QuickAds : Vantor::Ads {
    using Ads::Ads, Ads::SetState;
    bool Show(const std::string& placement) override {
        SetState(placement, State::Shown);
        SetState(placement, State::Hidden);
        return true;
    }
};

TEST_F(WorldTest, NobodyWaitsForASurveyThatIsOver) {
    Vantor::PlatformClient platform("http://127.0.0.1:1/"); // nobody listens there
    auto owned = std::make_unique<QuickAds>(platform);
    auto& ads = *owned;
    AdsAdapter adapter(std::move(owned), "survey");
    while (adapter.GetState("survey") != State::Failed) Frames(1);
    ads.SetState("survey", State::Ready);
    const auto survey = adapter.ShowSurvey(true);
    Frames(4);
    EXPECT_TRUE(survey.done());
}

} // namespace Korvane::Client
