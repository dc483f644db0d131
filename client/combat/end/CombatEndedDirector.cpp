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
#include "combat_engine/abilities/StatusEffects.h"
#include "combat_engine/recording/CombatResult.h"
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

static DefeatReason DescribeBlow(const Combat::CombatantState& attacker, std::string_view controller) {
    const auto& name = attacker.Character->Name;
    if (controller.contains("OverTime"))
        return {.Cause = fmt::format("The last blow: {}'s poison, as your turn began.", name),
                .Advice = "Aim first at whoever spreads poison, and level up your heroes."};
    const auto* triggered = attacker.GetStatusEffect<Combat::TriggerAbilityEffect>(); // active while it hits back
    const bool hitsBack = triggered && triggered->IsActive();
    return {.Cause = fmt::format("The last blow: {}{}.", name, hitsBack ? ", who hits back" : "")};
}

template <class TDirector>
CombatEndedDirectorFactory<TDirector>::CombatEndedDirectorFactory(Combat::CombatManagerBase& combatManager,
                                                                  const CombatServices& services,
                                                                  ValidationFactory createValidation)
    : _services(services), _statsModified(combatManager.StatsModified.Subscribe([this](const auto& blow) {
          if (blow.Stat == Model::Stat::Health && blow.Delta < 0 && !blow.Target->IsNpc() && blow.Origin &&
              blow.Origin->IsNpc())
              _defeatReason = DescribeBlow(*blow.Origin, blow.Controller);
      })) {
    Listen(combatManager.CombatCompleted, [this, createValidation = std::move(createValidation)](auto& combatState) {
        DirectorCreated(std::make_shared<CombatValidationDirector>(createValidation(combatState)));
        CreateEndedDirector(combatState);
    });
    Listen(combatManager.PlayerTeamDead, [this](auto& combatState) { CreateEndedDirector(combatState); });
}

template <class TDirector>
void CombatEndedDirectorFactory<TDirector>::CreateEndedDirector(const Combat::CombatState& combatState) {
    _endedDirector = std::make_shared<TDirector>(_services, TryGetRating(combatState), _defeatReason, true);
    DirectorCreated(_endedDirector);
}

template <class TDirector> void CombatEndedDirectorFactory<TDirector>::Terminate() {
    CombatDirectorFactoryBase::Terminate();
    _statsModified = {};
    if (_endedDirector) _endedDirector->EndCoroutines();
}

template class CombatEndedDirectorFactory<CombatEndedDirector>;
template class CombatEndedDirectorFactory<HybridCombatEndedDirector>;

} // namespace Korvane::Client
