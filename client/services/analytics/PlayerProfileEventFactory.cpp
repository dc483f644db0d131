/*
 * Gathers a snapshot of the player for analytics: device figures, heroes, profile, balances,
 * strongest team and battle pass score. `Create` looks up each service when called and passes it
 * to a helper that fills its own part of the event. A service that is not found leaves its fields
 * at their defaults, so the event can be built at any stage of the game.
 */
#include "client/services/analytics/PlayerProfileEventFactory.h"
#include "client/foundation/device/DeviceServices.h"
#include "client/services/battlepass/BattlePassService.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "client/services/resources/PlayerResourceService.h"
#include "client/services/roster/ICharacterService.h"
#include "client/services/roster/TeamService.h"
#include "common/container/ServiceLocator.h"
#include "common/lists/Lists.h"
#include <ranges>

namespace Korvane::Client {

static void AddCharacters(PlayerProfileEvent& event, const ICharacterService& characters) {
    const auto heroes = characters.GetHeroes();
    // The unlocked test must come first, because the stars are read from the combatant that only
    // an unlocked hero is sure to have.
    event.HeroAtMaxRank = int(std::ranges::count_if(heroes, [](const auto& hero) {
        return hero->IsUnlocked() && hero->PlayerCombatant.Value()->Stars == CharacterModel::MaxStarRank;
    }));
    event.TotalCollectivePower = int(characters.GetCollectionPower());
    // Counts locked heroes too, unlike the count above.
    event.TotalHero = int(heroes.size());
}

static void AddProfile(PlayerProfileEvent& event, IPlayerProfileService& service) {
    const auto& profile = service.Model().PlayerProfile.Value();
    // Until a profile is present, the id, level and battle pass fields keep their defaults.
    if (!profile) return;
    event.PlayerId = profile->Id.ToString();
    event.PlayerLevel = profile->Level;
    event.HasBattlePass = service.OwnsBattlePass();
}

static void AddResources(PlayerProfileEvent& event, const PlayerResourceService& balances) {
    const auto amount = [&](const char* id) {
        // A resource without a balance counts as 0.
        const auto balance = balances.Get(id);
        return balance ? balance->Amount : 0;
    };
    event.Energy = amount(ResourceIds::CampaignEnergy);
    event.Hc = amount(ResourceIds::HardCurrency);
    event.Sc = amount(ResourceIds::SoftCurrency);
    event.Xp = amount(ResourceIds::PlayerExperience);
}

/// Finds the strongest team; the last one wins a tie.
static void AddTeams(PlayerProfileEvent& event, const TeamService& teams, const ICharacterService& characters) {
    std::optional<int> best;
    for (const auto& team : teams.GetAll()) {
        // This is a copy, so removing empty slots and locked heroes below does not change the team
        // itself.
        auto heroes = team->Characters();
        std::erase_if(heroes, [](const auto& hero) { return !hero || !hero->IsUnlocked(); });
        const int power = int(characters.CalculateCombinedPower(heroes));
        // While `best` is empty the comparison is false, so the first team is taken even with
        // power 0. With powers 50, 70 and 70 the third team is kept, as only a smaller power is
        // skipped.
        if (power < best) continue;
        best = power;
        event.StrongestTeam =
            JoinToString(heroes | std::views::transform([](const auto& hero) { return hero->Blueprint->Name; }), ",");
    }
}

PlayerProfileEvent PlayerProfileEventFactory::Create() const {
    PlayerProfileEvent event;
    event.Fps = _metricsProvider.GetCurrentFps();
    event.MemoryInfo = _systemInfo.GetSystemMemorySize();
    const auto* characters = ServiceLocator<ICharacterService>::Find();
    if (characters) AddCharacters(event, *characters);
    if (auto* profile = ServiceLocator<IPlayerProfileService>::Find()) AddProfile(event, *profile);
    if (const auto* balances = ServiceLocator<PlayerResourceService>::Find()) AddResources(event, *balances);
    const auto* teams = ServiceLocator<TeamService>::Find();
    // Needs both services, since the character service works out the power of each team.
    if (characters && teams) AddTeams(event, *teams, *characters);
    if (const auto* battlePass = ServiceLocator<BattlePassService>::Find())
        event.StarsCollected = battlePass->GetScore();
    return event;
}

} // namespace Korvane::Client
