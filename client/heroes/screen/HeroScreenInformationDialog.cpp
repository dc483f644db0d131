#include "client/heroes/screen/HeroScreenInformationDialog.h"
#include "client/foundation/text/Presentation.h"
#include "combat_engine/creation/CombatantFactories.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/BlueprintClients.h"

namespace Korvane::Client {

void HeroScreenStatView::Set(FixedPoint amount) const {
    SetAmount(ToPresentation(amount) + (_stat == Model::Stat::Critical ? "%" : ""));
}

void HeroScreenStatsPresenter::Set(const Combat::StatsState& stats) const {
    for (const auto& view : _stats) view->Set(stats.Get(view->Stat()));
}

void HeroScreenInformationDialog::Set(const CharacterModel& hero) const {
    SetHeroName(hero.Blueprint->Name);
    SetDescription(hero.Blueprint->Description);
    SetStats(hero.PlayerCombatant.Value());
}

void HeroScreenInformationDialog::SetStats(const std::shared_ptr<PlayerCombatant>& combatant) const {
    const auto& blueprints = _gateway->Blueprints();
    Combat::CombatantStateFactory factory(*blueprints.CharacterRepository, *blueprints.AbilityRepository);
    _stats->Set(factory.Create(combatant, CombatantType::Player).CurrentStats);
}

} // namespace Korvane::Client
