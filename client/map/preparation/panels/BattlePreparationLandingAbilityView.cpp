#include "client/map/preparation/panels/BattlePreparationLandingAbilityView.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/BlueprintClients.h"
#include "model/abilities/Ability.h"
#include <fmt/format.h>

namespace Korvane::Client {

void BattlePreparationLandingAbilityView::Set(const Guid& landingAbilityId) const {
    const auto ability = _gateway->Blueprints().AbilityRepository->Get(landingAbilityId);
    _titleText->text = LeaderSkillTitle;
    _descriptionText->text =
        ability ? fmt::format("<color=#{}>{}</color> {}", _nameColor.ToHex(), ability->Name, ability->Description) : "";
}

} // namespace Korvane::Client
