/*
 * Picks the heroes for a dungeon, puts them into the team's slots and spends resources on them. A
 * hero's rating is its power times the colour factor, summed over the dungeon's enemies. A fight
 * uses the present power, while upgrades use the power corrected for level, so that a promising
 * hero isn't passed over for being new. Cards and slots are looked up on the topmost screen alone,
 * so the right screen has to be open before a hero is tapped.
 */
#include "tests/campaign/Roster.h"
#include "client/foundation/screens/IUiService.h"
#include "client/heroes/collection/HeroCollectionListItem.h"
#include "client/map/preparation/team/HeroTeamSlotView.h"
#include "client/services/dungeons/DungeonService.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "client/services/progression/Ascension.h"
#include "client/services/progression/LevelingUp.h"
#include "client/services/progression/Promotion.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/services/roster/ICharacterService.h"
#include "client/services/roster/TeamFitting.h"
#include "client/services/roster/TeamService.h"
#include "tests/strategy/CardPlay.h"

namespace Korvane::Client {

using Hero = std::shared_ptr<CharacterModel>;

static ICharacterService& Characters() { return GetService<ICharacterService>(); }
// For heroes that have a PlayerCombatant; it is dereferenced as it is.
static const PlayerCombatant& ProgressOf(const Hero& hero) { return *hero->PlayerCombatant.Value(); }

template <class View> static std::vector<Ref<View>> FindAllOnTop() {
    return GetService<IUiService>().Current()->object().GetAllInChildren<View>();
}

// Finds the card by the identity of its model, not by name, and throws if the open screen doesn't
// show it.
static void TapCardOf(const Navigator& navigator, const Hero& hero) {
    for (const auto& card : FindAllOnTop<HeroCollectionListItem>())
        if (card->CharacterModel == hero) return navigator.Tap(card->object());
    throw std::runtime_error("There is no card of " + hero->Blueprint->Name);
}

// ---- the team

static double GetPower(const Hero& hero) { return double(ProgressOf(hero).Power); }

/// By which heroes compare once they have the same level. Each one adds 15 %.
static double GetPowerAtFirstLevel(const Hero& hero) {
    // A power of 290 at level 4 is divided by 1.45 and compares as 200.
    return GetPower(hero) / (1 + 0.15 * (ProgressOf(hero).Level - 1));
}

// Each enemy counts separately, so a colour that appears often weighs more. Power 100 with factors
// 1.5 and 1 against two enemies gives 250.
static double RateHero(const Hero& hero, const Dungeon& dungeon, double power) {
    double rating = 0;
    for (const auto& wave : *dungeon.Waves)
        for (const auto& enemy : wave.Enemies) {
            const auto color = Characters().GetByCharacterId(enemy.NpcId)->Blueprint->BaseColor;
            rating += power * Combat::Hybrid::GetColorFactor(ProgressOf(hero).Color, color);
        }
    return rating;
}

static CharacterModels ChooseTeam(const std::string& dungeonId, double (*getPower)(const Hero&)) {
    const auto& dungeons = GetService<DungeonService>();
    const auto dungeon = dungeons.Get(dungeonId);
    auto heroes = GetFittingHeroes(dungeon->Requirements, Characters(), dungeons.EntryRequirementsValidator);
    // Heroes with equal ratings keep their order, so repeated calls with unchanged heroes choose
    // the same team.
    std::ranges::stable_sort(heroes, std::greater(),
                             [&](auto& hero) { return RateHero(hero, *dungeon->Blueprint, getPower(hero)); });
    // The minimum matters when few heroes fit: resizing upwards would fill the team with null
    // pointers.
    heroes.resize(std::min<std::size_t>(heroes.size(), TeamService::MaxNumHeroesInTeam));
    return heroes;
}

CharacterModels ChooseTeam(const std::string& dungeonId) { return ChooseTeam(dungeonId, GetPower); }

// Heroes already in a slot stay there, and the others replace those who aren't wanted. With A, B
// and C in the slots and a team of A, C and D, only B's slot is tapped, and then D's card. The
// slots are looked up once but asked for their hero each time, so earlier swaps are seen.
void AssembleTeam(const Navigator& navigator, const CharacterModels& team) {
    const auto slots = FindAllOnTop<HeroTeamSlotView>();
    for (const auto& hero : team) {
        if (std::ranges::any_of(slots, [&](auto& slot) { return slot->Character() == hero; })) continue;
        // There is such a slot as long as the team has no more heroes than there are slots, since
        // this hero is missing from all of them.
        const auto spare =
            std::ranges::find_if(slots, [&](auto& slot) { return !std::ranges::count(team, slot->Character()); });
        navigator.Tap((*spare)->object());
        TapCardOf(navigator, hero);
    }
}

// ---- upgrades

static bool CanUnlock(const Hero& hero) {
    return !hero->IsUnlocked() &&
           GetService<IResourceFacade>().CanWithdraw(hero->Blueprint->HeroAttributes->TokenResourceId,
                                                     Characters().GetTokensNeededToProgress(*hero));
}

/// The buttons of the hero's screen that buy its next upgrade; none if there is none. Levels go to the lowest first.
static std::vector<const char*> FindUpgrade(const Hero& hero, const CharacterModels& team) {
    // Promotion goes before mastery, and mastery before levels. The second case takes two taps in
    // this order, the others one.
    if (Characters().Promotion().CanPromote(*hero)) return {"PromoteButton"};
    if (Characters().Ascension().CanAscend(*hero)) return {"MasteryButton", "RankUpButton"};
    const int level = ProgressOf(hero).Level;
    const auto& levelingUp = Characters().LevelingUp();
    // Ties count as lowest. At levels 3, 3 and 5 either of the first two may rise, but one that
    // reaches 4 waits until the other has caught up.
    const bool isLowest = std::ranges::all_of(team, [&](auto& other) { return ProgressOf(other).Level >= level; });
    // A hero stays at or below the player's own level, even when the next level could be paid for.
    if (isLowest && level < GetService<IPlayerProfileService>().Model().Player().Level &&
        !levelingUp.IsAtMaxLevel(level) && levelingUp.CanLevelUp(level))
        return {"LevelUpButton"};
    return {};
}

// Expects the hero collection on top and returns to it. The next upgrade is worked out anew after
// each purchase, because costs and levels have changed.
static void UpgradeHero(const Navigator& navigator, const Hero& hero, const CharacterModels& team) {
    TapCardOf(navigator, hero);
    for (auto buttons = FindUpgrade(hero, team); !buttons.empty(); buttons = FindUpgrade(hero, team)) {
        // The upgrade has arrived when another value takes the place of this one. Without that
        // wait, FindUpgrade would judge by the old progress and could tap again.
        const auto before = hero->PlayerCombatant.Value();
        for (const auto* button : buttons) navigator.Tap(button);
        navigator.Await("the hero is upgraded", [&] { return hero->PlayerCombatant.Value() != before; });
    }
    navigator.ReturnTo(UiId::HeroCollectionScreen);
}

void UpgradeHeroes(const Navigator& navigator, const std::string& dungeonId) {
    // Opened only when there is something to do, and left open between heroes.
    const auto openCollection = [&] {
        if (App::Topmost() == UiId::HeroCollectionScreen) return;
        navigator.GoHome();
        navigator.Tap("HeroesButton");
    };
    for (const auto& hero : Characters().GetHeroes()) {
        if (!CanUnlock(hero)) continue;
        openCollection();
        TapCardOf(navigator, hero);
        // The team is chosen below, so newcomers have to be unlocked by then to be considered.
        navigator.Await("the hero is unlocked", [&] { return hero->IsUnlocked(); });
        navigator.app.Wait(1.2); // the card takes no tap while it burns
    }
    const auto team = ChooseTeam(dungeonId, GetPowerAtFirstLevel); // newcomers are worth raising
    const auto canUpgrade = [&](const Hero& hero) { return !FindUpgrade(hero, team).empty(); };
    // Looks through the whole team again after each hero, because raising one can make another the
    // lowest and so allow its next level.
    while (std::ranges::any_of(team, canUpgrade)) {
        openCollection();
        UpgradeHero(navigator, *std::ranges::find_if(team, canUpgrade), team);
    }
    navigator.ReturnTo(UiId::MainScreen);
}

} // namespace Korvane::Client
