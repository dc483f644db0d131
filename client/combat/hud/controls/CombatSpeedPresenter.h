#pragma once
#include "client/services/battle/CombatModels.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {
using namespace Engine;

/// The speed button. Each click chooses the next speed of its list.
class CombatSpeedPresenter : public Component {
public:
    void Initialize(std::shared_ptr<CombatSpeedModel> model);
    BOOST_DESCRIBE_CLASS(CombatSpeedPresenter, (Component), (), (), (_combatSpeedButton, _combatSpeedText, _speeds))

private:
    void SetSpeed(CombatSpeed speed);
    void OnCombatSpeedChanged();

    Ref<Button> _combatSpeedButton;
    Ref<Label> _combatSpeedText;
    std::vector<CombatSpeed> _speeds;
    std::shared_ptr<CombatSpeedModel> _currentSpeed;
};

} // namespace Korvane::Client
