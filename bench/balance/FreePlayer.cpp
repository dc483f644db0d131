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

static const DateTime FirstDay(2026, 6, 1); // a Monday, like the start of a week of events
static constexpr TimeSpan Morning = 8h, BetweenVisits = 7h, BattleTime = 4min;

static constexpr const char *Breakfast = "energy_campaign", *Sunbeads = "currency_hard";

FreePlayer::FreePlayer(const GameData& data, int seed, Habits habits)
    : _clock(FirstDay + Morning), _player(NewPlayer().Create(data, seed)), _seed(seed * 10'000), _habits(habits) {
    for (const auto& hero : _player.Combatants) _campaign.heroDays[data.Characters.Get(hero.CharacterId)->Name] = 1;
}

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
    for (const auto& dungeonId : dungeonIds) WinDungeon(dungeonId, maxDays);
    return _campaign;
}

void FreePlayer::WinDungeon(const std::string& dungeonId, int lastDay) {
    static constexpr int maxDefeats = 15; // in a visit
    for (int defeats = 0; int(_campaign.days.size()) <= lastDay; ++defeats) {
        if (!CanPayFor(dungeonId)) RunErrands();
        while (!CanPayFor(dungeonId)) ComeBack();
        UpgradeHeroes(dungeonId);
        const int day = int(_campaign.days.size());
        if (defeats == 0) _campaign.attempts.push_back({dungeonId, day, _player.Profile.Level, ChooseTeam(dungeonId)});
        if (Win(dungeonId)) {
            _campaign.attempts.back().wonOnDay = day;
            return;
        }
        if (_habits.onlyGoesOn) {
            if ((defeats + 1) % maxDefeats == 0) ComeBack();
        } else if (defeats > 0) { // the first may have been bad luck
            FightAutomatically(std::numeric_limits<int>::max());
        }
    }
}

bool FreePlayer::Win(const std::string& dungeonId) {
    const auto outcome = Fight(*_player.Data, ChooseTeam(dungeonId), dungeonId, ++_seed, Play::Sensible);
    _clock.Advance(BattleTime);
    if (outcome.isWon && !Try([&](Player& player) {
            const auto battle = StartBattle(player, {{dungeonId}, player.Teams.front().Id});
            ResolveBattle(player, *battle.Signature, outcome.stars);
        }))
        throw InvalidOperationException("The gateway refuses " + dungeonId + ".");
    CountBattle(dungeonId, outcome.isWon);
    return outcome.isWon;
}

static bool IsInEvent(const GameData& data, const std::string& dungeonId) {
    const auto node = data.MapNodes.Get(dungeonId);
    return node && data.Islands.Get(node->IslandId)->Type == IslandType::Event;
}

bool FreePlayer::WinAutomatically(const std::string& dungeonId) {
    if (IsInEvent(*_player.Data, dungeonId)) return false; // no screen offers it there
    if (!Try([&](Player& player) { ResolveQuickCombat(player, dungeonId, 1); })) return false;
    CountBattle(dungeonId, true);
    return true;
}

void FreePlayer::CountBattle(const std::string& dungeonId, bool isWon) {
    auto& day = _campaign.days.back();
    auto& battles = day.places[dungeonId];
    ++(isWon ? battles.won : battles.lost);
    day.victories += isWon;
    LevelUp();
    if (!_campaign.passFullOnDay &&
        GetSeasonScore(_player, {}) >= GetBattlePasses(_player).front().Rewards.back().ScoreRequired)
        _campaign.passFullOnDay = int(_campaign.days.size());
}

void FreePlayer::ComeBack() {
    const auto today = FirstDay + 24h * (_campaign.days.size() - 1);
    auto next = today + Morning;
    for (int visit = 1; next <= _clock.UtcNow(); ++visit)
        next = visit < _habits.visitsADay ? next + BetweenVisits : today + 24h + Morning;
    const bool isNewDay = next > today + 24h;
    _clock.Advance(next - _clock.UtcNow());
    if (isNewDay) _campaign.days.emplace_back();
    RunErrands();
    if (isNewDay && !_habits.onlyGoesOn) PlayQuests();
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
    for (const auto& node : _player.Data->MapNodes.GetAll() | std::views::reverse)
        while (battles > 0 && WinAutomatically(node->Id)) --battles;
}

// ---- after the last boss, or without the campaign -----------------------------------------------------------------

FreePlayer::Campaign FreePlayer::PlayOn(int lastDay) {
    for (UseUpBreakfast(); int(_campaign.days.size()) < lastDay; UseUpBreakfast()) ComeBack();
    for (const auto& resource : _player.Data->Resources.GetAll())
        _campaign.unused[resource->Id] = GetBalance(_player, resource->Id)->Amount;
    return _campaign;
}

bool FreePlayer::MayFight(const std::string& dungeonId) {
    return Try([&](Player& player) { StartBattle(player, {{dungeonId}, player.Teams.front().Id}); });
}

/// Places with tokens of a hero that it lacks come first, then the scores of events.
int FreePlayer::GetAttraction(const std::string& dungeonId) const {
    const auto& data = *_player.Data;
    int attraction = 0;
    for (const auto& item : data.LootTables.Get(data.Dungeons.Get(dungeonId)->Rewards.LootTable->LootTableId)->Items)
        if (item.DropBehaviour == DropBehaviour::Always)
            attraction += LacksHeroOf(item.ResourceId)            ? 1000
                          : item.ResourceId.starts_with("score_") ? item.MinAmount
                                                                  : 0;
    return attraction;
}

void FreePlayer::UseUpBreakfast() {
    for (const auto& hero : std::vector(_player.Combatants)) Promote(hero.Id);
    const auto& data = *_player.Data;
    std::vector<std::string> places;
    for (const auto& node : data.MapNodes.GetAll() | std::views::reverse)
        if (!_habits.playsOnlyEvents || IsInEvent(data, node->Id)) places.push_back(node->Id);
    std::ranges::stable_sort(places, std::greater(), [&](const auto& id) { return GetAttraction(id); });
    for (const auto& id : places)
        while (MayFight(id) && !ChooseTeam(id).empty()) {
            UpgradeHeroes(id);
            if (!WinAutomatically(id) && !Win(id)) break;
        }
}

// ---- what makes it stronger ---------------------------------------------------------------------------------------

bool FreePlayer::LacksHeroOf(const std::string& tokenId) const {
    return std::ranges::any_of(_player.Data->Characters.GetAll(), [&](const auto& character) {
        const auto& hero = character->HeroAttributes;
        return hero && hero->TokenResourceId == tokenId &&
               !std::ranges::count(_player.Combatants, character->Id, &PlayerCombatant::CharacterId);
    });
}

void FreePlayer::BuyBreakfast() {
    const auto buy = [&] { return Try([](Player& player) { BuyResource(player, Breakfast, Sunbeads); }); };
    const bool isFirst = GetExchangeCount(_player, Breakfast, Sunbeads).PurchaseCount == 0;
    if (_habits.offers == Habits::Offers::First && isFirst) buy();
    for (bool buys = _habits.offers == Habits::Offers::All; buys;) buys = buy();
}

void FreePlayer::BuyTokens() {
    for (const auto& merchant : _player.Data->Merchants.GetAll()) {
        const auto stock = GetMerchantStock(_player, merchant->Id);
        for (const auto& item : stock.Items)
            if (LacksHeroOf(item->ResourceQuantity.ResourceId))
                Try([&](Player& player) { BuyFromMerchant(player, merchant->Id, item->Id); });
    }
}

void FreePlayer::RunErrands() {
    for (int gift = 0; gift < 5; ++gift) Try([&](Player& player) { ClaimGift(player, gift); });
    for (int tier = 0; tier < std::ssize(GetBattlePasses(_player).front().Rewards); ++tier)
        Try([&](Player& player) { ClaimPassReward(player, "free", tier, {}); });
    BuyBreakfast();
    const bool lacksLastHeroes = _player.Combatants.size() >= 10; // they aren't in the wardrobe
    if (lacksLastHeroes) BuyTokens();
    const auto* chest = lacksLastHeroes ? "trunk" : "wardrobe";
    for (bool opens = true; opens;) opens = Try([&](Player& player) { OpenGacha(player, chest); });
    while (Has("currency_soft", 3000)) Try([](Player& player) { OpenGacha(player, "drawer"); });
    for (const auto& quest : _player.Data->Quests.All())
        Try([&](Player& player) { ClaimQuest(player, quest->Id, {}); });
    LevelUp();
}

void FreePlayer::LevelUp() {
    while (Try(LevelUpPlayer)) ++_campaign.days.back().levels;
}

Heroes FreePlayer::ChooseTeam(const std::string& dungeonId) const {
    return ChooseTeam(dungeonId, &PlayerCombatant::Power);
}

Heroes FreePlayer::ChooseTeamToRaise(const std::string& dungeonId) const {
    return ChooseTeam(dungeonId, [&](PlayerCombatant hero) {
        hero.Level = _player.Profile.Level;
        UpdateStats(*_player.Data, hero);
        return hero.Power;
    });
}

Heroes FreePlayer::ChooseTeam(const std::string& dungeonId,
                              const std::function<FixedPoint(PlayerCombatant)>& getPower) const {
    const auto& data = *_player.Data;
    const auto rate = [&](const auto& hero) {
        const auto power = double(getPower(*hero));
        double rating = 0;
        for (const auto& wave : *data.Dungeons.Get(dungeonId)->Waves)
            for (const auto& enemy : wave.Enemies)
                rating +=
                    power * Combat::Hybrid::GetColorFactor(hero->Color, data.Characters.Get(enemy.NpcId)->BaseColor);
        return rating;
    };
    Heroes team;
    for (const auto& hero : _player.Combatants)
        if (MayEnter(data, *data.Dungeons.Get(dungeonId), hero))
            team.push_back(std::make_shared<PlayerCombatant>(hero));
    std::ranges::stable_sort(team, std::greater(), rate);
    team.resize(std::min(team.size(), TeamSize));
    return team;
}

bool FreePlayer::Promote(const Guid& heroId) {
    bool hasGrown = false;
    for (const auto upgrade : {StarUpHero, AscendHero})
        while (Try([&](Player& player) { upgrade(player, heroId); })) hasGrown = true;
    return hasGrown;
}

void FreePlayer::UpgradeHeroes(const std::string& dungeonId) {
    for (const auto& character : _player.Data->Characters.GetAll())
        if (character->HeroAttributes && Try([&](Player& player) { UnlockHero(player, character->Id); }))
            _campaign.heroDays[character->Name] = int(_campaign.days.size());
    for (bool hasGrown = true; hasGrown;) {
        hasGrown = false;
        auto team = ChooseTeamToRaise(dungeonId);
        std::ranges::stable_sort(team, {}, &PlayerCombatant::Level);
        for (const auto& hero : team) hasGrown |= Promote(hero->Id);
        hasGrown |= Try([&](Player& player) { LevelUpHero(player, team.front()->Id); }); // the lowest first
    }
}

} // namespace Korvane::Sandbox
