#pragma once
#include "client/widgets/controls/UiActiveHandler.h"
#include "engine/ui/controls/Button.h"
#include <functional>

namespace Korvane::Client {
class FeatureGateService;
struct FeatureGateModel;

/// A button that looks locked until its feature gate opens: `parts/GatedButton`.
class FeatureGatedButton : public Component {
public:
    static constexpr const char *KeyUntilUnlock = "<UNTIL_UNLOCK>", *KeyRequiredLevel = "<REQUIRED_LEVEL>";

    void Construct(FeatureGateService& gates) { _gates = &gates; }
    /// Either handler may be empty.
    void Initialize(std::function<void()> unlockedClickedHandle,
                    std::function<void(const FeatureGateModel&)> lockedClickedHandle);
    void SetFeatureGateId(const std::string& id);
    /// Follows that gate without storing its id.
    void SetFeatureGate(const std::string& id);

    void SetActive(bool value) { _uiActiveHandler->SetActive(value); }
    void UpdateVisuals();
    /// Fills in the level that opens the gate and how many are missing. A change of the player's level doesn't.
    void UpdateText();
    BOOST_DESCRIBE_CLASS(FeatureGatedButton, (Component), (), (),
                         (_featureGateId, _button, _uiActiveHandler, _optionalLockedText, _lockedTextFormatting))

private:
    void OnButtonClicked() const;

    std::string _featureGateId, _lockedTextFormatting;
    Ref<Button> _button;
    Ref<UiActiveHandler> _uiActiveHandler;
    Ref<Label> _optionalLockedText;
    std::function<void()> _onUnlockedClicked;
    std::function<void(const FeatureGateModel&)> _onLockedClicked;
    FeatureGateService* _gates = nullptr;
    const FeatureGateModel* _featureGate = nullptr;
    Subscription _clicked, _stateChanged;
};

} // namespace Korvane::Client
