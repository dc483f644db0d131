#include "client/combat/end/CombatEndedDirector.h"
#include "client/combat/CombatStateExtension.h"
#include "client/combat/characters/CharacterPresentation.h"
#include "client/combat/end/CombatValidationDirector.h"
#include "client/combat/hud/end/VictoryScreenView.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/messages/Messages.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/foundation/settings/QualitySettingsService.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/heroes/rewards/RewardsViewState.h"
#include "client/platform/IVantorService.h"
#include "client/platform/adapters/IAdsAdapter.h"
#include "client/presentation/audio/AudioEventArgs.h"
#include "client/services/analytics/ILevelStateAnalytics.h"
#include "client/services/time/ITimekeeperAdapter.h"
#include "client/services/tutorial/FtueService.h"
#include "combat_engine/recording/CombatResult.h"
#include "combat_engine/recording/EventRecorder.h"
#include "common/events/SignalBus.h"
#include <fmt/format.h>

namespace Korvane::Client {

Task<> CombatEndedDirector::ExecuteAsync() {
    if (_resetsSpeed) _services.Timekeeper.NormalizeCombatTimeScale();
    AudioWrapper::Instance().PostEventArgs("OnCombatAudioEvent", CombatStateAudioEventArgs{.OnExit = true});
    try {
        co_await (_combatRating ? RunVictoryFlow(*_combatRating) : ShowDefeatScreen());
    } catch (const Cancelled&) {
        throw;
    } catch (...) { // the player must not stay in a battle that is over
        LogFailure("the end of a battle", std::current_exception());
    }
    _services.QualitySettingsService.EnableSleepTimeout();
    _services.Messenger.Publish(ButtonEventMessage(ButtonIds::GoToLevelSelectScreen));
}

Task<> CombatEndedDirector::RunVictoryFlow(int rating) {
    const auto survivors = GetAlivePlayerHeroes(_services.GlobalState.PlayerCombatantsState.Get());
    _services.LevelAnalytics.LogLevelFinished(false, LevelStateEventOutCome::Win, int(survivors.size()));
    VictoryUiState state{.Stars = rating};
    for (const auto& hero : survivors)
        if (auto* presentation = FindPresentation(*hero)) state.Survivors.push_back(presentation);
    co_await _services.UiService.CreateAndShow(UiId::VictoryScreen, state).Closed();
    co_await ShowRewards();
    if (auto* ads = _services.VantorService.AdsAdapter()) co_await ads->ShowSurvey(_services.FtueService.IsFtueDone());
}

Task<> CombatEndedDirector::ShowRewards() {
    const auto result = _services.GlobalState.CombatResultState.Get();
    if (!result) co_return; // the battle was not validated
    RewardsViewState state{.Rewards = result->Loot.Rewards};
    state.InTransition = state.OutTransition = UiTransitionMode::Skip; // a fade would show the empty battlefield
    co_await _services.UiService.CreateAndShow(UiId::RewardsScreen, state).Closed();
}

Task<> CombatEndedDirector::ShowDefeatScreen() {
    _services.LevelAnalytics.LogLevelFinished(false, LevelStateEventOutCome::Lose, 0);
    DefeatScreenState state{.AdsAdapter = _services.VantorService.AdsAdapter(),
                            .FtueService = &_services.FtueService,
                            .Reason = _defeatReason};
    return _services.UiService.CreateAndShow(UiId::DefeatScreen, state).Closed();
}

Task<> HybridCombatEndedDirector::ExecuteAsync() {
    _services.SignalBus.Fire(HybridCombatEndedSignal());
    CombatEndedDirector::ExecuteAsync();
    co_return;
}

// ---- factory

using Blows = std::vector<Combat::StatsModifiedEventArgs>;

static bool IsBlowToHero(const Combat::StatsModifiedEventArgs& change) {
    return change.Stat == Model::Stat::Health && change.Delta < 0 && change.Target->IsPlayer() && change.Origin &&
           change.Origin->IsNpc();
}
static bool IsPoison(const Combat::StatsModifiedEventArgs& blow) { return blow.Controller.contains("OverTime"); }

/// Those of the whole battle, in order.
template <class CombatAction> static Blows GetBlowsToHeroes(const Combat::CombatState& combatState) {
    Blows blows;
    const auto& recorder = Combat::GetRecorder<CombatAction>(combatState);
    for (std::size_t action = 0; action <= recorder.Actions().size(); ++action)
        for (const auto changes : {recorder.NonExecutionEvents(action), recorder.ExecutionEvents(action)})
            std::ranges::copy_if(changes, std::back_inserter(blows), IsBlowToHero);
    return blows;
}

/// Names the kind of enemy that took the most health: the last one to strike has rarely decided the battle. But a hero
/// who fell by attacking needs an explanation.
static DefeatReason ExplainDefeat(const Combat::CombatState& combatState, const Blows& blows) {
    if (blows.empty()) return {};
    const auto& last = blows.back();
    if (!IsPoison(last) && combatState.CurrentTurnOrder.CurrentCombatant->IsPlayer())
        return {.Cause = fmt::format("The last blow: {}, who hits back.", last.Origin->Character->Name),
                .Advice = "Next time, let somebody sturdy strike first."};

    struct Harm {
        const Combat::CombatantState* Culprit = nullptr; // any of its kind
        FixedPoint Total, ByPoison;
    };
    std::map<std::string, Harm> harms; // by name
    for (const auto& blow : blows) {
        auto& harm = harms[blow.Origin->Character->Name];
        harm.Culprit = blow.Origin;
        harm.Total -= blow.Delta;
        if (IsPoison(blow)) harm.ByPoison -= blow.Delta;
    }
    const auto& [name, harm] = *std::ranges::max_element(harms, {}, [](auto& each) { return each.second.Total; });
    // To aim at a boss first may be wrong: it lasts, while the others go on.
    const bool isBoss =
        harm.Culprit->IsNpcType(Model::NpcType::Miniboss) || harm.Culprit->IsNpcType(Model::NpcType::RaidBoss);
    const bool isPoison = harm.ByPoison > harm.Total / 2;
    return {.Cause = fmt::format("What hurt most: {}{}.", name, isPoison ? "'s poison" : ""),
            .Advice = isBoss ? "Keep your Ultimates for the boss, and level up whoever you can."
                             : "Aim at the culprit first, and level up whoever you can."};
}

template <class TDirector>
CombatEndedDirectorFactory<TDirector>::CombatEndedDirectorFactory(Combat::CombatManagerBase& combatManager,
                                                                  const CombatServices& services,
                                                                  ValidationFactory createValidation)
    : _services(services) {
    Listen(combatManager.CombatCompleted, [this, createValidation = std::move(createValidation)](auto& combatState) {
        DirectorCreated(std::make_shared<CombatValidationDirector>(createValidation(combatState)));
        CreateEndedDirector(combatState);
    });
    Listen(combatManager.PlayerTeamDead, [this](auto& combatState) {
        const auto blows = GetBlowsToHeroes<typename TDirector::CombatAction>(combatState);
        CreateEndedDirector(combatState, ExplainDefeat(combatState, blows));
    });
}

template <class TDirector>
void CombatEndedDirectorFactory<TDirector>::CreateEndedDirector(const Combat::CombatState& combatState,
                                                                DefeatReason defeatReason) {
    _endedDirector = std::make_shared<TDirector>(_services, TryGetRating(combatState), std::move(defeatReason), true);
    DirectorCreated(_endedDirector);
}

template <class TDirector> void CombatEndedDirectorFactory<TDirector>::Terminate() {
    CombatDirectorFactoryBase::Terminate();
    if (_endedDirector) _endedDirector->EndCoroutines();
}

template class CombatEndedDirectorFactory<CombatEndedDirector>;
template class CombatEndedDirectorFactory<HybridCombatEndedDirector>;

} // namespace Korvane::Client
