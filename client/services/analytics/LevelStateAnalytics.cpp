/*
 * Sends an event when a level starts or finishes. `Create` takes a snapshot of the current island,
 * dungeon, team and combat settings at the moment of the call, so both must be logged while that
 * state still belongs to the level. Finishing adds the outcome and the survivors to the same
 * snapshot.
 */
#include "client/services/analytics/LevelStateAnalytics.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/platform/analytics/IAnalyticsAdapter.h"
#include "client/services/battle/CombatModels.h"
#include "client/services/islands/IslandService.h"
#include "client/services/roster/TeamService.h"
#include "common/container/ServiceLocator.h"
#include "model/map/Island.h"

namespace Korvane::Client {

void LevelStateAnalytics::LogLevelStarted(bool autoEnabled) {
    GuardAnalytics([&] { _analytics.LogEvent("LevelStarted", Create(autoEnabled)); });
}

void LevelStateAnalytics::LogLevelFinished(bool autoEnabled, LevelStateEventOutCome outcome,
                                           std::optional<int> heroesSurvived) {
    GuardAnalytics([&] {
        auto event = Create(autoEnabled);
        event.LevelOutCome = outcome;
        // An empty optional compares less than any number, so this skips both a missing and a
        // negative count: 0 is sent, while -1 leaves the field unset.
        if (heroesSurvived >= 0) event.HeroSurvived = heroesSurvived;
        _analytics.LogEvent("LevelFinished", event);
    });
}

// The island service must know the id, since its result is dereferenced.
static std::string TypeOfIsland(const std::string& id) {
    return std::string(NameOf(ServiceLocator<IIslandService>::Service().Get(id)->Type));
}

static bool IsAutomatic(const GlobalStateService& globalState) {
    // Without an auto combat model the answer is false, so `QuickPlay` is still sent with a value.
    const auto model = globalState.AutoCombatModelState.Get();
    return model && model->InputMode.Value() == PlayerInputMode::Auto;
}

/// Uses the `ServiceLocator` to avoid a dependency cycle: these services log level events themselves.
LevelStateEvent LevelStateAnalytics::Create(bool autoEnabled) const {
    const auto& islandId = ServiceLocator<IIslandService>::Service().CurrentIslandId;
    LevelStateEvent event{.LevelType = TypeOfIsland(islandId),
                          .LevelId = _globalState.CurrentDungeonIdState.TryGet(),
                          .ZoneId = islandId,
                          .QuickPlay = IsAutomatic(_globalState),
                          .AutoEnabled = autoEnabled};
    // Empty slots are left out without a gap: a hero A, an empty slot and a hero B give "A;B".
    // Without a team the text stays empty.
    if (const auto team = ServiceLocator<TeamService>::Service().GetPlayerTeam())
        for (const auto& hero : team->Characters())
            if (hero) event.TeamInfo += (event.TeamInfo.empty() ? "" : ";") + hero->Blueprint->AssetId;
    // The speed stays 0 when there is no speed model.
    if (const auto speed = _globalState.CombatSpeedModelState.Get()) event.CombatSpeed = int(speed->Speed.Value());
    return event;
}

} // namespace Korvane::Client
