#include "client/combat_hud/tooltips/AbilityTooltipPresenter.h"
#include <fmt/format.h>

namespace Korvane::Client {

const std::string& DescriptionAtLevel(const Model::Ability& ability, int level) {
    const auto& byLevel = ability.LevelDescriptions;
    return level >= 1 && level <= std::ssize(byLevel) ? byLevel[level - 1] : ability.Description;
}

void AbilityTooltipPresenter::Set(vec3 position, const Model::Ability& ability, int level) {
    _title->text = ability.Name;
    _description->text = DescriptionAtLevel(ability, level);
    _cooldownInfo->SetActive(ability.Cooldown > 0);
    _cooldownText->text = fmt::format("{0} Turn(s)", ability.Cooldown);
    SetPositions(position);
}

void AbilityTooltipPresenter::SetPositions(vec3 position) {
    _arrowTransform->SetWorldPosition(position);
    _infoContainer->SetWorldPosition(position);
    const float reach = std::max(0.f, (object().rect().size.x - _infoContainer->size.x) / 2);
    _infoContainer->position.x = std::clamp(_infoContainer->position.x, -reach, reach);
}

} // namespace Korvane::Client
