#pragma once
#include "client/services/battle/CombatModels.h"
#include "engine/ui/controls/Button.h"

/// The controls of the automatic battle. They only write the shared model.
namespace Korvane::Client {
using namespace Engine;

/// The toggle between manual and automatic play.
class AutoCombatInputModePresenter : public Component {
public:
    void Initialize(std::shared_ptr<AutoCombatModel> model);
    BOOST_DESCRIBE_CLASS(AutoCombatInputModePresenter, (Component), (), (), (_toggle))

private:
    Ref<Toggle> _toggle;
};

/// Selects one play style.
class AutoCombatModeButton : public Component {
public:
    Combat::AiBehaviour AutoAiBehaviour() const { return _autoAiBehaviour; }
    void Initialize(std::function<void(Combat::AiBehaviour)> onClick);
    void SetAsActive(bool isActive) { _activeOverlay->SetActive(isActive); }
    BOOST_DESCRIBE_CLASS(AutoCombatModeButton, (Component), (), (), (_autoAiBehaviour, _button, _activeOverlay))

private:
    Combat::AiBehaviour _autoAiBehaviour{};
    Ref<Button> _button;
    Ref<SceneObject> _activeOverlay;
};

/// The play style buttons, shown only during automatic play.
class AutoCombatAiModePresenter : public Component {
public:
    void Initialize(std::shared_ptr<AutoCombatModel> model);
    BOOST_DESCRIBE_CLASS(AutoCombatAiModePresenter, (Component), (), (), (_autoCombatModeButtons))

private:
    void SetActiveButton(Combat::AiBehaviour behaviour);
    void RefreshActive(PlayerInputMode mode) { object().SetActive(mode == PlayerInputMode::Auto); }

    std::vector<Ref<AutoCombatModeButton>> _autoCombatModeButtons;
};

} // namespace Korvane::Client
