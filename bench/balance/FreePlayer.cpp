#include "bench/balance/FreePlayer.h"
#include "model/rewards/BattlePass.h"
#include "sandbox/NewPlayer.h"
#include "sandbox/rules/RequestError.h"
#include "sandbox/rules/dungeons/Battles.h"
#include "sandbox/rules/dungeons/Events.h"
#include "sandbox/rules/economy/Balances.h"
#include "sandbox/rules/economy/Rewards.h"
#include "sandbox/rules/economy/Shop.h"
#include "sandbox/rules/player/Heroes.h"
#include "sandbox/rules/player/Profile.h"
#include "tests/strategy/CardPlay.h"

namespace Korvane::Sandbox {
using namespace std::chrono_literals;

FreePlayer::FreePlayer(const GameData& data, int seed)
    : _clock(DateTime(2026, 1, 5) + 8h), _player(NewPlayer().Create(data, seed)), _seed(seed * 10'000) {}

bool FreePlayer::Try(const std::function<void(Player&)>& rule) {
    auto next = _player;
    try {
        rule(next);
    } catch (const RequestError&) {
        return false;
    }
    next.AffectedResourceIds.clear();
    _player = std::move(next);
    return true;
}

bool FreePlayer::Has(const std::string& resourceId, std::int64_t amount) const {
    return GetBalance(_player, resourceId)->Amount >= amount;
}

bool FreePlayer::CanPayFor(const std::string& dungeonId) const {
    const auto& cost = _player.Data->Dungeons.Get(dungeonId)->Cost;
    return Has(cost.ResourceId, cost.ResourceAmount);
}

// ---- the campaign -------------------------------------------------------------------------------------------------

FreePlayer::Campaign FreePlayer::Play(int maxDays) {
    std::vector<std::string> dungeonIds{"tutorial"};
    for (const auto& island : _player.Data->Islands.GetAll())
        if (island->Type == IslandType::Regular) std::ranges::copy(island->MapNodeIds, std::back_inserter(dungeonIds));
    for (const auto& dungeonId : dungeonIds)
        if (int(_campaign.days.size()) <= maxDays) WinDungeon(dungeonId);
    return _campaign;
}

void FreePlayer::WinDungeon(const std::string& dungeonId) {
    static constexpr int maxDefeats = 50;
    for (int defeats = 0; defeats < maxDefeats; ++defeats) {
        if (!CanPayFor(dungeonId)) RunErrands();
        while (!CanPayFor(dungeonId)) StartNextDay();
        UpgradeHeroes(dungeonId);
        const int day = int(_campaign.days.size());
        if (defeats == 0) _campaign.attempts.push_back({dungeonId, day, _player.Profile.Level, ChooseTeam(dungeonId)});
        if (Win(dungeonId)) {
            _campaign.attempts.back().wonOnDay = day;
            return;
        }
        if (defeats > 0) FightAutomatically(std::numeric_limits<int>::max()); // the first may have been bad luck
    }
}

bool FreePlayer::Win(const std::string& dungeonId) {
    const auto outcome = Fight(*_player.Data, ChooseTeam(dungeonId), dungeonId, ++_seed, Play::Sensible);
    if (!outcome.isWon) return false;
    const bool isGranted = Try([&](Player& player) {
        const auto battle = StartBattle(player, {{dungeonId}, player.Teams.front().Id});
        ResolveBattle(player, *battle.Signature, outcome.stars);
    });
    if (!isGranted) throw InvalidOperationException("The gateway refuses " + dungeonId + ".");
    ++_campaign.days.back().victories;
    LevelUp();
    return true;
}

void FreePlayer::StartNextDay() {
    _clock.Advance(24h);
    _campaign.days.emplace_back();
    RunErrands();
    PlayQuests();
}

void FreePlayer::PlayQuests() {
    static constexpr int battles = 2; // of each kind
    int won = 0;
    for (const auto& island : _player.Data->Islands.GetAll())
        for (const auto& dungeonId : island->MapNodeIds) {
            const auto event = island->UnlockRequirement ? island->UnlockRequirement->EventId : std::nullopt;
            if (won == battles || !event || !IsRunning(*_player.Data, *event) || !CanPayFor(dungeonId) ||
                _player.Nodes.contains(dungeonId) || _player.Data->Dungeons.Get(dungeonId)->EntryRequirementsIds)
                continue;
            if (!Win(dungeonId)) return;
            ++won;
        }
    FightAutomatically(battles);
}

void FreePlayer::FightAutomatically(int battles) {
    for (const auto& node : _player.Data->MapNodes.GetAll() | std::views::reverse) {
        if (_player.Data->Islands.Get(node->IslandId)->Type == IslandType::Event) continue;
        while (battles > 0 && Try([&](Player& player) { ResolveQuickCombat(player, node->Id, 1); })) {
            --battles;
            ++_campaign.days.back().victories;
            LevelUp();
        }
    }
}

// ---- what makes it stronger ---------------------------------------------------------------------------------------

void FreePlayer::RunErrands() {
    for (int gift = 0; gift < 5; ++gift) Try([&](Player& player) { ClaimGift(player, gift); });
    for (int tier = 0; tier < std::ssize(GetBattlePasses(_player).front().Rewards); ++tier)
        Try([&](Player& player) { ClaimPassReward(player, "free", tier, {}); });
    while (Has("currency_hard", 80)) Try([](Player& player) { OpenGacha(player, "wardrobe"); });
    while (Has("currency_soft", 3000)) Try([](Player& player) { OpenGacha(player, "drawer"); });
    for (const auto& quest : _player.Data->Quests.All())
        Try([&](Player& player) { ClaimQuest(player, quest->Id, {}); });
    LevelUp();
}

void FreePlayer::LevelUp() {
    while (Try(LevelUpPlayer)) ++_campaign.days.back().levels;
}

Heroes FreePlayer::ChooseTeam(const std::string& dungeonId) const {
    const auto& data = *_player.Data;
    const auto rate = [&](const auto& hero) {
        double rating = 0;
        for (const auto& wave : *data.Dungeons.Get(dungeonId)->Waves)
            for (const auto& enemy : wave.Enemies)
                rating += double(hero->Power) *
                          Combat::Hybrid::GetColorFactor(hero->Color, data.Characters.Get(enemy.NpcId)->BaseColor);
        return rating;
    };
    Heroes team;
    for (const auto& hero : _player.Combatants) team.push_back(std::make_shared<PlayerCombatant>(hero));
    std::ranges::stable_sort(team, std::greater(), rate);
    team.resize(std::min(team.size(), TeamSize));
    return team;
}

void FreePlayer::UpgradeHeroes(const std::string& dungeonId) {
    for (const auto& character : _player.Data->Characters.GetAll())
        if (character->HeroAttributes) Try([&](Player& player) { UnlockHero(player, character->Id); });
    for (bool hasGrown = true; hasGrown;) {
        hasGrown = false;
        auto team = ChooseTeam(dungeonId);
        std::ranges::stable_sort(team, {}, &PlayerCombatant::Level);
        for (const auto& hero : team)
            for (const auto upgrade : {StarUpHero, AscendHero})
                while (Try([&](Player& player) { upgrade(player, hero->Id); })) hasGrown = true;
        hasGrown |= Try([&](Player& player) { LevelUpHero(player, team.front()->Id); }); // the lowest first
    }
}

} // namespace Korvane::Sandbox
