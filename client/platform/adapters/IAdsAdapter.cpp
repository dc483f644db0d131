#include "client/platform/adapters/IAdsAdapter.h"
#include "common/tasks/Waits.h"

namespace Korvane::Client {
using State = Vantor::Ads::State;

AdsAdapter::AdsAdapter(std::unique_ptr<Vantor::Ads> ads, std::string surveyId)
    : _ads(std::move(ads)), _surveyId(std::move(surveyId)) {
    _ads->SetStateChangedHandler(
        [this](const std::string& placement, State state) { AdStateChanged(placement, state); });
    if (!_surveyId.empty()) _ads->AddPlacement(_surveyId);
}

Task<> AdsAdapter::ShowSurvey(bool isFtueDone) {
    if (!isFtueDone || _surveyId.empty() || GetState(_surveyId) != State::Ready) co_return;
    const auto isOver = [](State state) { return state == State::Hidden || state == State::Failed; };
    bool wasOver = false; // latched: the state may return to Ready between polls
    const auto subscription = AdStateChanged.Subscribe([&](const std::string& placement, State state) {
        if (placement == _surveyId && isOver(state)) wasOver = true;
    });
    if (!Show(_surveyId)) co_return;
    while (!wasOver && !isOver(GetState(_surveyId))) co_await RealTimeDelay(std::chrono::milliseconds(500));
}

} // namespace Korvane::Client
