#include "client/combat/directors/abilities/AbilityExecutionDirectorBase.h"
#include "client/combat/CombatStateExtension.h"
#include "client/combat/characters/CharacterPresentation.h"
#include "client/combat/directors/abilities/LandingAbilitySubDirector.h"
#include "client/combat/hud/bars/CharacterBar.h"
#include "client/combat/results/VisualStatusEffectUpdater.h"
#include "client/combat/scene/EnvironmentPresentation.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/presentation/triggers/AnimationMessages.h"
#include "common/lists/Lists.h"

namespace Korvane::Client {
using Model::AbilityType;

static constexpr int AllTargets = -1;

AbilityExecutionDirectorBase::AbilityExecutionDirectorBase(AbilityExecutionDirectorContext context)
    : _context(std::move(context)) {
    for (const auto& change : result().HealthModifications)
        _shownHealth.try_emplace(change->Target, change->CurrentValue - change->Delta);
    for (const auto& change : result().ShieldModifications)
        _shownShield.try_emplace(change->Target, change->CurrentValue - change->Delta);
}

bool AbilityExecutionDirectorBase::HasAnythingToShow() const {
    return result().AbilityDidAnything() || _context.LandingAbilitySubDirector;
}

Task<> AbilityExecutionDirectorBase::PlayAbilityAsync() {
    auto& messenger = _context.Services.Messenger;
    _damageTriggers.push_back(messenger.Subscribe<TriggerDamageOnTargetMessage>(
        [this](const auto& message) { OnTriggerDamageOnTarget(message.TargetIndex); }));
    _damageTriggers.push_back(messenger.Subscribe<TriggerMultipleDamageOnTargetMessage>(
        [this](const auto& message) { OnTriggerMultipleDamageOnTarget(message); }));
    auto& attacker = GetPresentation(*result().Attacker);
    attacker.SetAbilityResult(_context.AbilityResult);

    if (_context.LandingAbilitySubDirector) {
        co_await PlayLandingAsync();
        ApplyStatusEffects();
    } else if (const auto type = _context.Ability->Type; type == AbilityType::Active || type == AbilityType::Special) {
        const auto timeline = attacker.PlayAbility(GetAbilityIndex());
        ApplyStatusEffects();
        co_await timeline;
    } else { // it has no timeline
        ApplyStatusEffects();
        OnTriggerDamageOnTarget(AllTargets);
    }
}

Task<> AbilityExecutionDirectorBase::PlayLandingAsync() {
    const auto& environment = _context.Environment;
    _context.LandingAbilitySubDirector->Execute();
    co_await GetPresentation(*result().Attacker)
        .PlayLandingAbility(_context.WaveIndex != 0, *environment.GetStartLocators().at(0),
                            *environment.GetEndLocators().at(0));
    co_await _context.LandingAbilitySubDirector->HeroArrivalTask();
}

int AbilityExecutionDirectorBase::GetAbilityIndex() const {
    return IndexOf(result().Attacker->Character->ActiveAbilityIds, _context.Ability->Id);
}

void AbilityExecutionDirectorBase::ApplyStatusEffects() {
    VisualStatusEffectUpdater::RemoveEnded(_context.AllStatusEffects);
    for (const auto& effect : result().StatusEffectsModified) {
        auto& target = GetPresentation(*effect.Target);
        effect.IsRemoved ? target.RemoveBuff(effect.AssetsId)
                         : target.ShowBuff(effect.AssetsId, effect.RemainingDuration());
        target.ShowAbilityText(effect.AssetsId);
    }
}

void AbilityExecutionDirectorBase::SyncAbilityResult() {
    if (!result().HealthModifications.empty()) Log::Instance().Warning("Sync issue: health not updated properly");
    if (!result().ShieldModifications.empty()) Log::Instance().Warning("Sync issue: shield not updated properly");
    OnTriggerDamageOnTarget(AllTargets);
}

void AbilityExecutionDirectorBase::Terminate() {
    if (_context.LandingAbilitySubDirector) _context.LandingAbilitySubDirector->Terminate();
    _damageTriggers.clear();
}

// ---- damage triggers

/// A negative index selects all remaining changes. Any other selects the first remaining ones of that target view with
/// the life that the attacker steals by them, or, if it has none, those at that position.
AbilityExecutionDirectorBase::Changes AbilityExecutionDirectorBase::GetChangesForTarget(int targetIndex) const {
    const auto &health = result().HealthModifications, &shield = result().ShieldModifications;
    if (targetIndex < 0) return {health, shield};
    const auto& views = result().TargetsViews();
    const auto at = [](const StatModifications& changes, std::size_t index) {
        return index < changes.size() ? StatModifications{changes[index]} : StatModifications();
    };
    const auto firstOfTarget = [&](const StatModifications& changes, bool isLifeSteal) {
        const auto found = std::ranges::find_if(changes, [&](const auto& change) {
            return change->IsLifeSteal() == isLifeSteal &&
                   GetTargetView(change->DamagedCombatant) == views[targetIndex];
        });
        return at(changes, found - changes.begin());
    };
    if (targetIndex < std::ssize(views)) {
        Changes own{firstOfTarget(health, false), firstOfTarget(shield, false)};
        if (!own.health.empty()) std::ranges::copy(firstOfTarget(health, true), std::back_inserter(own.health));
        if (!own.health.empty() || !own.shield.empty()) return own;
    }
    return {at(health, targetIndex), at(shield, targetIndex)};
}

void AbilityExecutionDirectorBase::OnTriggerDamageOnTarget(int targetIndex) {
    const auto changes = GetChangesForTarget(targetIndex);
    ApplyHealthModificationsToTarget(changes.health);
    ApplyShieldToTarget(changes.shield);
}

/// Shields change in full at the first hit.
void AbilityExecutionDirectorBase::OnTriggerMultipleDamageOnTarget(
    const TriggerMultipleDamageOnTargetMessage& message) {
    const auto changes = GetChangesForTarget(message.TargetIndex);
    ApplyMultipleHealthModificationsToTarget(changes.health, std::max(message.NumberOfTimes, 1),
                                             std::max(message.CurrentNumber, 1));
    ApplyShieldToTarget(changes.shield);
}

void AbilityExecutionDirectorBase::ApplyHealthModificationsToTarget(const StatModifications& changes) {
    ApplyMultipleHealthModificationsToTarget(changes, 1, 1);
}

/// The numbers are equal shares of the change. The bar moves ahead of them, so that the first hit is felt most: 300
/// lost in three hits, from 1,000, show 850, 800 and 700. The target lives until the last hit.
void AbilityExecutionDirectorBase::ApplyMultipleHealthModificationsToTarget(const StatModifications& changes,
                                                                            int numberOfTimes, int currentNumber) {
    const bool isLastHit = currentNumber >= numberOfTimes;
    for (const auto& change : changes) {
        auto& target = GetPresentation(*change->Target);
        const auto amount = std::int64_t(change->Amount);
        auto& shown = _shownHealth[change->Target];
        double health = double(shown + change->Delta) - double(isLastHit ? 0 : amount / (currentNumber + 1));
        if (isLastHit) shown += change->Delta;
        if (!isLastHit && amount < 0) health = std::min<double>(health, target.HealthBar->CurrentHealth()); // overkill
        target.TakeDamage(amount / numberOfTimes, change->IsTargetAlive || !isLastHit, change->EffectController);
        target.SetHealth(health, true);
    }
    if (isLastHit) result().ConsumeHealthModifications(changes);
}

/// The target's health is shown by now. If it has fallen, it lies there even though its shield changed before the blow.
/// A shield that its owner uses up is no hit, so only the bar shows it.
void AbilityExecutionDirectorBase::ApplyShieldToTarget(const StatModifications& changes) {
    for (const auto& change : changes) {
        auto& target = GetPresentation(*change->Target);
        const auto amount = std::int64_t(change->Delta);
        const bool isUsedUp = change->IsOwn && amount < 0;
        if (!isUsedUp && target.HealthBar->CurrentHealth() > 0)
            target.TakeDamage(amount, change->IsTargetAlive, "Shield");
        else if (!isUsedUp)
            target.ShowHealthText(amount, "Shield");
        target.SetShield(double(_shownShield[change->Target] += change->Delta));
    }
    result().ConsumeShieldModifications(changes);
}

// ---- factory

AbilityExecutionDirectorFactoryBase::AbilityExecutionDirectorFactoryBase(
    Combat::CombatManagerBase& combatManager, const CombatServices& services,
    const EnvironmentPresentation& environment, std::unique_ptr<AbilityResultFactory> resultFactory)
    : _resultFactory(std::move(resultFactory)) {
    // Not `ClearAll`: playing the card has charged the ultimate before.
    Listen(combatManager.AbilityExecuting, [this](auto&) { _resultFactory->Clear(); });
    Listen(combatManager.AbilityExecuted, [this, &services, &environment](Combat::CombatState& state) {
        const auto& attacker = *state.CurrentTurnOrder.CurrentCombatant;
        AbilityExecutionDirectorContext context{
            .Services = services,
            .Environment = environment,
            .Ability = attacker.CurrentAbility->Ability,
            .AbilityResult = _resultFactory->Create(state.CurrentTurnOrder, true),
            .AllStatusEffects = StatusEffectsSnapshot(CombatantsOnField(state)),
            .WaveIndex = state.Dungeon.CurrentWaveIndex,
        };
        if (context.Ability->Type == AbilityType::Landing)
            context.LandingAbilitySubDirector = std::make_shared<LandingAbilitySubDirector>(
                services, CombatantsOf(state.Players), CombatantsOf(state.Dungeon.CurrentWave()->Npcs), attacker);
        _resultFactory->ClearAll();
        DirectorCreated(Create(std::move(context)));
    });
}

void AbilityExecutionDirectorFactoryBase::Terminate() {
    CombatDirectorFactoryBase::Terminate();
    _resultFactory->Terminate();
}

} // namespace Korvane::Client
