#include "client/heroes/screen/cards/HeroScreenAbilityView.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/BlueprintClients.h"
#include "model/abilities/Ability.h"

namespace Korvane::Client {

void HeroScreenAbilityView::Init(const Guid& cardId) {
    _cardId = cardId;
    CurrentCardLevel = 1;
    SetEnabled(true);
}

std::shared_ptr<const Model::Ability> HeroScreenAbilityView::Ability() const {
    return _gateway->Blueprints().AbilityRepository->Get(_cardId);
}

std::string HeroScreenAbilityView::Title() const { return Ability()->Name; }

std::string HeroScreenAbilityView::Description() const {
    const auto ability = Ability();
    const auto& descriptions = ability->LevelDescriptions;
    if (descriptions.empty()) return {};
    return descriptions[std::clamp(CurrentCardLevel, 1, int(descriptions.size())) - 1];
}

} // namespace Korvane::Client
