#include "client/platform/vantor/Ads.h"
#include "client/platform/vantor/PlatformClient.h"

namespace Korvane::Client::Vantor {

struct PlacementRequest {
    std::string Placement;
};
BOOST_DESCRIBE_STRUCT(PlacementRequest, (), (Placement))

Ads::Ads(PlatformClient& platform)
    : _platform(platform), _activated(Application::Get().Activated.Subscribe([this] { StartSession(); })) {}

void Ads::AddPlacement(const std::string& placement) {
    if (placement.empty()) throw ArgumentException("Placement identifier cannot be null or empty", "placement");
    if (_placements.contains(placement)) return;
    _placements[placement] = State::Hidden;
    Load(placement);
}

void Ads::StartSession() {
    for (const auto& [placement, state] : _placements)
        if (state == State::Failed) Load(placement);
}

Task<> Ads::Load(std::string placement) {
    try {
        co_await _platform.Call(RequestBuilder::Post("ads/1/placements", PlacementRequest{placement}));
        SetState(placement, State::Hidden);
    } catch (const Error&) {
        SetState(placement, State::Failed);
    }
}

bool Ads::Show(const std::string&) { return false; }

void Ads::SetState(const std::string& placement, State state) {
    if (std::exchange(_placements[placement], state) != state && _stateChanged) _stateChanged(placement, state);
}

} // namespace Korvane::Client::Vantor
