/*
 * Ties a button to a feature gate. Construct has to come first, as SetFeatureGate looks the gate
 * up in `_gates`; Initialize then connects the click and, if there is an id, the gate. A change of
 * state alters the look, while a click reads the state afresh to choose its handler.
 */
#include "client/widgets/controls/FeatureGatedButton.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/text/Presentation.h"
#include "client/services/gates/FeatureGateService.h"
#include "common/checks/Checks.h"
#include <boost/algorithm/string/replace.hpp>

namespace Korvane::Client {

void FeatureGatedButton::Initialize(std::function<void()> unlockedClickedHandle,
                                    std::function<void(const FeatureGateModel&)> lockedClickedHandle) {
    _onUnlockedClicked = std::move(unlockedClickedHandle);
    _onLockedClicked = std::move(lockedClickedHandle);
    _clicked = _button->Clicked.Subscribe([this] { OnButtonClicked(); });
    // The click is already connected here, but does nothing until a gate is set.
    if (_featureGateId.empty()) return Log::Instance().Warning("Feature Gate ID not set in object: " + object().name);
    SetFeatureGate(_featureGateId);
}

void FeatureGatedButton::SetFeatureGateId(const std::string& id) {
    _featureGateId = id;
    SetFeatureGate(id);
}

void FeatureGatedButton::SetFeatureGate(const std::string& id) {
    auto& gate = *_gates->Get(VerifyNotEmpty(id, "id"));
    _featureGate = &gate;
    // The assignment drops the subscription to an earlier gate, so the button follows one at a
    // time.
    _stateChanged =
        gate.State.Changed.Subscribe([this](auto, auto state) { SetActive(state == FeatureGateState::Unlocked); });
    UpdateVisuals();
}

void FeatureGatedButton::UpdateVisuals() {
    SetActive(_featureGate->State == FeatureGateState::Unlocked);
    UpdateText();
}

void FeatureGatedButton::UpdateText() {
    if (!_optionalLockedText) return;
    // Starts from the unfilled text each time, because filling it in uses up the keys: once
    // "<UNTIL_UNLOCK> more" has become "3 more", a later update would find nothing to replace.
    auto& text = _optionalLockedText->text = _lockedTextFormatting;
    boost::replace_all(text, KeyUntilUnlock, ToPresentation(_featureGate->LevelsRemaining.Value()));
    boost::replace_all(text, KeyRequiredLevel, ToPresentation(_featureGate->Blueprint.PlayerLevel));
}

void FeatureGatedButton::OnButtonClicked() const {
    if (!_featureGate) return;
    if (_featureGate->State != FeatureGateState::Unlocked) {
        if (_onLockedClicked) _onLockedClicked(*_featureGate);
    } else if (_onUnlockedClicked) {
        _onUnlockedClicked();
    }
}

} // namespace Korvane::Client
