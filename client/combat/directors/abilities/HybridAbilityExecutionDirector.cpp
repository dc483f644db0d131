#include "client/combat/directors/abilities/HybridAbilityExecutionDirector.h"
#include "client/combat/cards/CardLockEffectHandler.h"
#include "client/combat/cards/CardSubDirector.h"
#include "client/combat/cards/CharacterUltimateChargeHandler.h"
#include "client/widgets/messages/UiEventMessages.h"
#include "combat_engine/hybrid/CombatManager.h"
#include "common/errors/Finally.h"
#include "common/events/SignalBus.h"

namespace Korvane::Client {

Task<> HybridAbilityExecutionDirector::ExecuteAsync() {
    _cardSubDirector.ResolveCardEvents();
    if (!HasAnythingToShow()) co_return;
    const auto& targets = result().Targets;
    CharacterUltimateChargeHandler({result().Attacker}).SetAllUltimateCharge(result());
    CharacterUltimateChargeHandler(targets).SetAllUltimateCharge(result());
    co_await (_context.Ability->Type == Model::AbilityType::Special ? PlaySpecialAsync() : PlayAbilityAsync());
    _context.Services.SignalBus.Fire(
        TriggerCombatantStateResultMessage{result().Attacker, {targets.begin(), targets.end()}});
    SyncAbilityResult();
}

Task<> HybridAbilityExecutionDirector::PlaySpecialAsync() {
    auto& signals = _context.Services.SignalBus;
    const Finally showControls([&signals] { signals.Fire(UltimateAbilitySignal{true}); });
    signals.Fire(UltimateAbilitySignal{false});
    co_await PlayAbilityAsync();
}

void HybridAbilityExecutionDirector::ApplyStatusEffects() {
    CardLockEffectHandler(_cardSubDirector).ApplyCardLocks(_context.AllStatusEffects);
    AbilityExecutionDirectorBase::ApplyStatusEffects();
}

HybridAbilityExecutionDirectorFactory::HybridAbilityExecutionDirectorFactory(
    Combat::Hybrid::CombatManager& combatManager, const CombatServices& services,
    const EnvironmentPresentation& environment, CardSubDirector& cardSubDirector)
    : AbilityExecutionDirectorFactoryBase(combatManager, services, environment,
                                          std::make_unique<HybridAbilityResultFactory>(combatManager)),
      _cardSubDirector(cardSubDirector) {}

std::shared_ptr<ICombatDirector>
HybridAbilityExecutionDirectorFactory::Create(AbilityExecutionDirectorContext context) {
    return std::make_shared<HybridAbilityExecutionDirector>(std::move(context), _cardSubDirector);
}

} // namespace Korvane::Client
