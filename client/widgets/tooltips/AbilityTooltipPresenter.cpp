#include "client/widgets/tooltips/AbilityTooltipPresenter.h"
#include <fmt/format.h>

namespace Korvane::Client {

void AbilityInfoCooldownView::Set(int cooldown) { _text->text = fmt::format(fmt::runtime(_format), cooldown); }

void AbilityTooltipInfoContainer::Set(const Model::Ability& ability) {
    _title->text = ability.Name;
    _description->text = ability.Description;
    SetCooldownInfo(ability.Cooldown);
}

void AbilityTooltipInfoContainer::SetCooldownInfo(int cooldown) {
    _cooldownInfo->Show(cooldown > 0);
    _cooldownInfo->Set(cooldown);
}

void AbilityTooltipPresenter::Set(vec3 position, const Model::Ability& ability) {
    _infoContainer->Set(ability);
    _infoContainer->SetPosition(position);
    PlaceInParent(*_arrowTransform, position);
}

} // namespace Korvane::Client
