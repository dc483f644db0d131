#include "sandbox/rules/player/Profile.h"
#include "common/conversions/Utf8.h"
#include "common/tasks/Clock.h"
#include "sandbox/rules/Find.h"
#include "sandbox/rules/dungeons/Events.h"
#include "sandbox/rules/economy/Balances.h"
#include "sandbox/rules/player/Counters.h"
#include <boost/algorithm/string/replace.hpp>
#include <boost/algorithm/string/trim.hpp>

namespace Korvane::Sandbox {

PlayerLevelingResult LevelUpPlayer(Player& player) {
    const auto levels = player.Data->Configs.Get<PlayerLevelingConfig>()->Levels;
    const auto next = std::ranges::find(levels, player.Profile.Level + 1, &PlayerLevel::Level);
    if (next == levels.end() || GetBalance(player, ResourceIds::PlayerExperience)->Amount < next->XpRequired)
        throw Forbidden("Not enough experience yet.");
    player.Profile.Level = next->Level;
    for (const auto& reward : next->Rewards) Grant(player, reward.ResourceId, reward.Quantity);
    return {std::make_shared<PlayerProfile>(player.Profile), next->Rewards, GetAffectedResources(player)};
}

PlayerProfile RenamePlayer(Player& player, const std::string& name) {
    const auto trimmed = boost::trim_copy(boost::replace_all_copy(name, "\u3000", " ")); // a Japanese keyboard's space
    const auto isControl = [](unsigned char byte) { return byte < 0x20 || byte == 0x7F; };
    const int length = CountCharacters(trimmed);
    if (length < 3 || length > 16 || std::ranges::any_of(trimmed, isControl))
        throw Forbidden("Please choose another name.");
    player.Profile.Name = trimmed;
    return player.Profile;
}

void SettleDates(Player& player) {
    const auto now = DateTimeProvider::UtcNow();
    for (auto& [id, balance] : player.Resources)
        if (player.Data->Resources.Get(id)) balance = *GetBalance(player, id);
    for (auto& [id, node] : player.Nodes) node.CreatedAt = std::min(node.CreatedAt, now);
    auto& season = player.Profile.BattlePassSeason;
    if (season) GetMutableSeason(player, *season).HasPass = true;
    if (const auto today = GetToday(player); GetSeason(player, today).HasPass) season = today.FirstOfMonth();
}

void SettleExperience(Player& player) {
    const auto levels = player.Data->Configs.Get<PlayerLevelingConfig>()->Levels;
    const auto reached = std::ranges::find(levels, player.Profile.Level, &PlayerLevel::Level);
    if (reached != levels.end() && GetBalance(player, ResourceIds::PlayerExperience)->Amount < reached->XpRequired)
        SetBalance(player, ResourceIds::PlayerExperience, reached->XpRequired);
}

std::vector<PublicPlayerProfile> GetPublicProfiles(const Player& player, const std::vector<Guid>& ids) {
    if (ids.size() > 100) throw NotValid("playerIds");
    auto known = GetRivals(*player.Data);
    const auto& own = player.Profile;
    known.emplace_back(PublicPlayerProfile{{own.Id}, own.Name, own.Level, own.AvatarId});
    std::vector<PublicPlayerProfile> found;
    for (const auto& id : ids) {
        const auto profile = std::ranges::find(known, id, &PublicPlayerProfile::Id);
        if (profile == known.end()) continue;
        found.push_back(*profile);
        known.erase(profile); // each once
    }
    return found;
}

PublicPlayerProfile GetPublicProfile(const Player& player, const Guid& id) {
    const auto found = GetPublicProfiles(player, {id});
    if (found.empty()) throw NotFound("Player", id.ToString());
    return found.front();
}

} // namespace Korvane::Sandbox
