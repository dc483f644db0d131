#include "client/services/gates/FeatureGateService.h"
#include "client/foundation/time/IDateTimeService.h"
#include "client/platform/IVantorService.h"
#include "client/platform/adapters/IAppConfigurationAdapter.h"
#include "client/services/profile/IPlayerProfileService.h"

namespace Korvane::Client {

void FeatureGateService::Initialize() {
    for (const auto& gate : _gates.GetAll())
        _models[gate.Id] = std::make_unique<FeatureGateModel>(gate, StateOf(gate), LevelsRemaining(gate));
    _profileChanged = _profile.Model().PlayerProfile.Changed.Subscribe([this](const auto& before, const auto& now) {
        if (before && before->Level == now->Level) return;
        for (const auto& [id, model] : _models) {
            model->State.Set(StateOf(model->Blueprint));
            model->LevelsRemaining.Set(LevelsRemaining(model->Blueprint));
        }
    });
}

FeatureGateModel* FeatureGateService::Get(const std::string& id) {
    if (id.empty()) return nullptr;
    if (const auto* model = _models.Get(id)) return model->get();
    throw KeyNotFoundException("[FeatureGateService] Could not find Feature Gate model with id \"" + id + "\"");
}

FeatureGateState FeatureGateService::StateOf(const FeatureGate& gate) const {
    const auto* configuration = _platform.AppConfigurationAdapter();
    if (const auto remote = configuration ? configuration->ConfigurationModel() : nullptr)
        for (const auto& each : remote->FeatureGates)
            if (each.Id == gate.Id) return each.State;
    if (gate.AvailabilityDate && _clock.CurrentUtcTime() < *gate.AvailabilityDate) return FeatureGateState::ComingSoon;
    return LevelsRemaining(gate) > 0 ? FeatureGateState::Locked : FeatureGateState::Unlocked;
}

int FeatureGateService::LevelsRemaining(const FeatureGate& gate) const {
    return gate.PlayerLevel - _profile.Model().Player().Level;
}

} // namespace Korvane::Client
