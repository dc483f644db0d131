#pragma once
#include "client/platform/vantor/Ads.h"
#include "common/events/Event.h"

namespace Korvane::Client {
using namespace Common;
using Common::Event; // not Model::Event

class IAdsAdapter {
public:
    virtual ~IAdsAdapter() = default;

    Event<const std::string&, Vantor::Ads::State> AdStateChanged; // placement, state

    virtual Vantor::Ads::State GetState(const std::string& placementId) const = 0;
    /// Completes when the player closes the survey; immediately if none is ready or the tutorial isn't done.
    virtual Task<> ShowSurvey(bool isFtueDone) = 0;
};

class AdsAdapter : public IAdsAdapter, public CoroutineOwner {
public:
    /// An empty `surveyId` disables the survey.
    AdsAdapter(std::unique_ptr<Vantor::Ads> ads, std::string surveyId);

    Vantor::Ads::State GetState(const std::string& placementId) const override { return _ads->GetState(placementId); }
    bool Show(const std::string& placementId) { return _ads->Show(placementId); }
    Task<> ShowSurvey(bool isFtueDone) override;

private:
    const std::unique_ptr<Vantor::Ads> _ads;
    const std::string _surveyId;
};

} // namespace Korvane::Client
