/*
 * Shows the speed held in a shared model as text such as "2X" and steps it through a configured
 * list, writing the new value back to the model.
 */
#include "client/combat/hud/controls/CombatSpeedPresenter.h"
#include <fmt/format.h>

namespace Korvane::Client {

void CombatSpeedPresenter::Initialize(std::shared_ptr<CombatSpeedModel> model) {
    _currentSpeed = std::move(model);
    SetSpeed(_currentSpeed->Speed);
    Listen(_combatSpeedButton->Clicked, [this] { OnCombatSpeedChanged(); });
}

void CombatSpeedPresenter::SetSpeed(CombatSpeed speed) { _combatSpeedText->text = fmt::format("{0}X", int(speed)); }

void CombatSpeedPresenter::OnCombatSpeedChanged() {
    // The position after the current speed. In a list of three, the last gives 2 + 1 = 3, which
    // wraps to 0. A speed that is not in the list gives 4 and also restarts at 0.
    const std::size_t next = std::ranges::find(_speeds, _currentSpeed->Speed.Value()) - _speeds.begin() + 1;
    _currentSpeed->Speed.Set(_speeds.at(next < _speeds.size() ? next : 0));
    SetSpeed(_currentSpeed->Speed);
}

} // namespace Korvane::Client
