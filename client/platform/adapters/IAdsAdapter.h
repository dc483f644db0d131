#pragma once
#include "client/platform/adapters/IVantorAdapter.h"
#include "client/platform/vantor/Ads.h"
#include "common/events/Event.h"
#include "common/tasks/Task.h"

namespace Korvane::Client {

class IAdsAdapter : public IVantorAdapter<Vantor::Ads> {
public:
    Event<const std::string&, Vantor::Ads::State> AdStateChanged; // placement, state

    virtual Vantor::Ads::State GetState(const std::string& placementId) const = 0;
    /// Ends when the player has closed the survey; at once when there is none to show or the tutorial isn't done.
    virtual Task<> ShowSurvey(bool ftueDone) = 0;
};

} // namespace Korvane::Client
