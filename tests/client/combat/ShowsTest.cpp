#include "client/combat/camera/CombatCameraMovement.h"
#include "client/combat/directors/WaveStartedDirector.h"
#include "client/combat/scene/DungeonSettings.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/messages/Messages.h"
#include "client/foundation/messages/TemporaryListeners.h"
#include "client/foundation/objects/GameObjectPool.h"
#include "client/presentation/effects/ProjectileEffect.h"
#include "client/presentation/timelines/TimelineChooser.h"
#include "client/presentation/triggers/AnimationMessages.h"
#include "client/services/time/ITimekeeperAdapter.h"
#include "engine/render/Material.h"
#include "engine/stage/Camera.h"
#include "tests/client/combat/BattlefieldTest.h"
#include <glm/geometric.hpp>

namespace Korvane::Client {
using namespace testing;
using Combat::CombatantState;

namespace {

/// "Hush-a-Bye" and its timeline "HushABye" both give "hushabye".
std::string Letters(std::string_view name) {
    std::string letters;
    for (const unsigned char each : name)
        if (std::isalpha(each)) letters += char(std::tolower(each));
    return letters;
}

struct ShowsTest : BattlefieldTest {
    static TimelinePlayer& PlayerOf(const CombatantState& combatant) {
        return ViewOf(combatant).Components().TimelineChooser->Director();
    }
    static float Dim() { return ShaderValues::Globals().floats["_Dim"]; }
    static vec3 CameraPosition() { return Camera::Main()->object().WorldPosition(); }

    /// Enters, and weakens everybody so that nobody falls.
    void EnterHarmless(const std::string& dungeon, const std::vector<std::string>& team) {
        Enter(dungeon, team);
        for (auto* side : {&State().Players, &State().Dungeon.CurrentWave()->Npcs})
            for (auto& combatant : side->Combatants) SetStat(combatant, Stat::Attack, 5);
    }
    /// Returns the name of the combatant's next timeline as soon as it plays.
    std::string WaitForShow(const CombatantState& combatant) {
        WaitUntil("a show begins", [&] { return PlayerOf(combatant).playing(); }, 20);
        return PlayerOf(combatant).playing() ? PlayerOf(combatant).timeline->name : "";
    }
    void WaitForShowTime(const CombatantState& combatant, double time) {
        WaitUntil("the show has run that long", [&] { return PlayerOf(combatant).time >= time; }, 20);
    }

    void ExpectShow(const CombatantState& combatant, const std::string& ability) {
        SCOPED_TRACE(ability);
        EXPECT_EQ(Letters(WaitForShow(combatant)), Letters(ability));
        WaitForTurn();
        const auto& view = ViewOf(combatant).object();
        for (const auto* name : {"Model", "Pose", "Swing"}) {
            const auto& node = *view.Find(name);
            EXPECT_LT(glm::length(node.position) + glm::length(node.angles) + glm::length(node.scale - 1.f), 1e-3)
                << name;
        }
        EXPECT_TRUE(view.Find("Carried")->active() && view.Find("Shadow")->active());
        EXPECT_THAT(view.GetAllInChildren<InstantiatableEffect>(true), IsEmpty());
        EXPECT_EQ(Dim(), 0);
    }
    void PassTurn() {
        EndTurn();
        WaitForTurn();
    }
};

/// Collects what the client logs, down to plain information.
struct LogCapture {
    LogCapture() {
        Log::Instance().SetLogLevel(LogLevel::Info);
        internal::CaptureStderr();
    }
    std::string End() const {
        Log::Instance().SetLogLevel(LogLevel::Error);
        return internal::GetCapturedStderr();
    }
};

} // namespace

TEST_F(ShowsTest, EveryAbilityOfEveryFighterPlaysItsOwnShow) {
    const GameDataScope gameData;
    std::vector<Arena> arenas;
    for (const char enemy : std::string_view("FDcbMOHpASmtGCUWNPKuRL")) arenas.push_back({{enemy, 'b'}});
    BeginIn(arenas);
    const LogCapture log;
    int places = 0;
    for (std::size_t i = 0; i < arenas.size(); ++i) { // there are more enemies than heroes
        const auto *hero = Heroes[i % std::size(Heroes)], *partner = Heroes[(i + 1) % std::size(Heroes)];
        SCOPED_TRACE(hero + (" against " + arenas[i].waves));
        EnterHarmless(fmt::format("arena{}", i), {hero, partner});
        ExpectShow(Hero(0), Hero(0).LandingAbility->Ability->Name), ++places;
        for (const auto& ability : Hero(0).ActiveAbilities) {
            Play(Hero(0), ability.Ability->Name);
            ExpectShow(Hero(0), ability.Ability->Name), ++places;
            PassTurn();
        }
        PassTurn(); // stuns and silences wear off
        for (const auto& ability : Enemy(0).ActiveAbilities) {
            EndTurn(ability.Ability->Name);
            ExpectShow(Enemy(0), ability.Ability->Name), ++places;
        }
        Leave();
    }
    const auto lines = log.End();
    EXPECT_FALSE(lines.contains("Sync issue"));
    EXPECT_FALSE(lines.contains("Not found an effect in the pool!"));
    EXPECT_TRUE(lines.contains("Found an effect in the pool!"));
    EXPECT_GE(places, 140);
}

TEST_F(ShowsTest, EveryLandingHasAShortFormForLaterRooms) {
    BeginIn({{"b/O"}});
    for (const std::string leader : Heroes) {
        EnterHarmless("arena0", {leader, leader == "Bram" ? "Mogga" : "Bram"});
        const auto& landing = Hero(0).LandingAbility->Ability->Name;
        WaitForTurn();
        SetStat(Enemy(0), Stat::Health, 1);
        auto& bram = Hero(leader == "Bram" ? 0 : 1);
        SetStat(bram, Stat::Attack, 100);
        Play(bram, "Solid Thwack");
        WaitUntil("the leader lands", [] { return IsOpen(UiId::LandingSkillOverlay); });
        ExpectShow(Hero(0), landing + " Short");
        Leave();
    }
}

TEST_F(ShowsTest, CameraBlendsAndFlashesRunAsFastAtDoubleSpeed) {
    BeginIn({{"OO"}});
    EnterHarmless("arena0", {"Fenna", "Bram"});
    const auto secondsUntil = [&](auto condition) {
        const double start = world.time;
        WaitUntil("it has ended", condition, 5);
        return world.time - start;
    };
    WaitForTurn();
    GetService<ITimekeeperAdapter>().SetCombatTimeScale(1.8f);
    Wait(1.5);
    auto& other = *world.Find<CombatCameraMovementView>()->object().Find("Enemy");
    other.SetActive(true);
    const auto arrived = [&] { return glm::distance(CameraPosition(), other.WorldPosition()) < 1e-4; };
    EXPECT_NEAR(secondsUntil(arrived), 1, 0.1);
    other.SetActive(false);

    Play(Hero(0), "A Hundred Needles");
    const auto light = world.root().Find("FlashCanvas")->Find("Light");
    WaitUntil("it flashes", [&] { return light->active(); }, 5);
    EXPECT_NEAR(secondsUntil([&] { return !light->active(); }), 0.34, 0.05);
}

TEST_F(ShowsTest, HeroesChangeRoomsAsFastAtDoubleSpeedAndArriveTogether) {
    BeginIn({{"b/O"}});
    EnterHarmless("arena0", {"Fenna", "Bram", "Mogga"});
    WaitForTurn();
    See("/2"); // rooms
    GetService<ITimekeeperAdapter>().SetCombatTimeScale(1.8f);
    double waveStart = 0;
    const TemporarySignalListener<WaveStartedSignal> waves(GetService<SignalBus>(),
                                                           [&](auto&) { waveStart = world.realTime; });
    SetStat(Enemy(0), Stat::Health, 1);
    Play(Hero(0), "Solid Thwack");
    WaitUntil("the leader lands", [] { return IsOpen(UiId::LandingSkillOverlay); });
    EXPECT_NEAR(world.realTime - waveStart, 4.5, 0.2);

    const auto hasArrived = [&](int hero) { return GetPresentation(Hero(hero)).IsVisible(); };
    WaitUntil("a hero arrives", [&] { return hasArrived(1); });
    EXPECT_TRUE(hasArrived(2));
    const double arrival = world.realTime;
    WaitUntil("the turn begins", [] { return IsOpen(UiId::TurnBannerOverlay); });
    EXPECT_NEAR(world.realTime - arrival, 2.25, 0.1);
}

TEST_F(ShowsTest, SeedsBecomeDaisiesOnHeroesAndThistlesOnEnemies) {
    const GameDataScope gameData;
    BeginIn({{"bO"}});
    EnterHarmless("arena0", {"Mogga", "Bram"});
    WaitForTurn();
    Play(Hero(0), "Wild Seeds");
    WaitForShowTime(Hero(0), 0.7);
    for (const int i : {0, 1})
        for (const auto* each : {&Hero(i), &Enemy(i)}) {
            const auto& view = ViewOf(*each).object();
            EXPECT_EQ(bool(view.Find("Daisies")), each == &Hero(i)) << view.name;
            EXPECT_EQ(bool(view.Find("Thistles")), each == &Enemy(i)) << view.name;
        }
}

TEST_F(ShowsTest, SceneryAnswersTheHeroesArrival) {
    BeginIn({{"b"}, {"b", "Attic"}});
    Enter("arena0");
    WaitUntil("a sheep jumps", [&] { return world.root().Find("Sheep1/Animal")->position.y > 0.5f; }, 5);
    Leave();
    Enter("arena1");
    WaitUntil("the clock strikes", [&] { return world.root().Find("Clock")->Get<TimelinePlayer>()->playing(); }, 5);
}

TEST_F(ShowsTest, BarDropsInTheFrameInWhichTheStoneArrives) {
    BeginIn({{"O"}});
    EnterHarmless("arena0", {"Bram", "Fenna"});
    WaitForTurn();
    const float health = BarOf(Enemy(0)).CurrentHealth();
    Play(Hero(1), "Handful of Gravel");
    WaitForShow(Hero(1));
    const auto stone = ViewOf(Hero(1)).object().Find("Gravel/Mover");
    const auto aim = ViewOf(Hero(1)).object().Find("Gravel/To"); // where the bobbing head was at the throw
    const auto arrived = [&] {
        return stone->ActiveInScene() && glm::distance(stone->WorldPosition(), aim->WorldPosition()) < 0.01f;
    };
    WaitUntil("the stone hits", [&] { return arrived() || BarOf(Enemy(0)).CurrentHealth() < health; }, 5);
    EXPECT_TRUE(arrived());
    const auto& enemy = ViewOf(Enemy(0));
    EXPECT_LT(glm::distance(aim->WorldPosition(), enemy.ParticleHitPosition().WorldPosition()), enemy.Data().Radius);
    EXPECT_EQ(BarOf(Enemy(0)).CurrentHealth(), float(double(Enemy(0).CurrentStats.Get(Stat::Health))));
}

TEST_F(ShowsTest, SweepHitsOneByOneAtAnySpeed) {
    BeginIn({{"OOO"}});
    EnterHarmless("arena0", {"Drubb", "Bram", "Mogga"}); // with more than one move in a turn
    WaitForTurn();
    std::vector<int> hits;
    const auto listener = GetService<ITinyMessengerService>().Subscribe<TriggerDamageOnTargetMessage>(
        [&](auto& hit) { hits.push_back(hit.TargetIndex); });
    for (const auto& [speed, longFrame] : {std::pair(1.f, false), {1.8f, false}, {1.f, true}}) {
        hits.clear();
        GetService<ITimekeeperAdapter>().SetCombatTimeScale(speed);
        Play(Hero(0), "Wide Sweep");
        WaitForShowTime(Hero(0), 0.45);
        const double start = world.time, from = PlayerOf(Hero(0)).time;
        const auto whirl = ViewOf(Hero(0)).object().Find("Whirl")->Get<TimelinePlayer>();
        const double whirlFrom = whirl->time;
        longFrame ? world.Frame(0.5) : Wait(0.2);
        EXPECT_NEAR(PlayerOf(Hero(0)).time - from, (world.time - start) * speed, 1e-3);
        EXPECT_NEAR(whirl->time - whirlFrom, (world.time - start) * speed, 1e-3);
        WaitForTurn();
        // Whoever a long frame skips is hit with all the others in the end.
        EXPECT_EQ(hits, longFrame ? (std::vector{0, 2, -1}) : (std::vector{0, 1, 2, -1}));
        PassTurn();
    }
}

TEST_F(ShowsTest, UltimateTakesTheCameraFramesTheHeroAndGivesItBack) {
    BeginIn({{"DO"}});
    const std::vector<std::string> team{"Ismene", "Orlo", "Ugmar", "Drubb"}; // the tallest
    EnterHarmless("arena0", team);
    WaitForTurn();
    const auto lengthInCanvasUnits = [&](const SceneObject& object) { // of its world unit
        const auto& camera = *Camera::Main();
        const float top = camera.WorldToViewport(object.ToWorld({0, 1, 0})).y;
        return (top - camera.WorldToViewport(object.WorldPosition()).y) * camera.lens.referenceHeight;
    };
    for (const vec2 screen : {vec2(1024, 768), vec2(1280, 720), vec2(1680, 720)})
        for (auto& hero : State().Players.Combatants) {
            SCOPED_TRACE(fmt::format("{} at width {}", hero.Character->AssetId, screen.x));
            SetScreenSize(screen);
            Wait(1.5);
            const vec3 home = CameraPosition();
            const float fieldOfView = Camera::Main()->lens.fieldOfView;
            Play(hero, hero.ActiveAbilities.back().Ability->Name);
            for (const double time : {0.3, 0.7, 1.1}) {
                WaitForShowTime(hero, time);
                const auto& view = ViewOf(hero);
                const vec3 top =
                    Camera::Main()->WorldToViewport(view.object().Find("Pose")->ToWorld({0, view.Data().Height, 0}));
                EXPECT_THAT(top.x, AllOf(Gt(0.15f), Lt(0.6f)));
                EXPECT_THAT(top.y, AllOf(Gt(0.55f), Lt(1.f)));
                // As large as heroes are drawn, or outlines would look thinner and round corners sharper.
                EXPECT_NEAR(lengthInCanvasUnits(view.object()), 1 / 0.007f, 15);
                EXPECT_GT(Dim(), 0.5f);
                EXPECT_EQ(BarOf(hero).object().EffectiveAlpha(), 0);
                for (const auto& other : State().Players.Combatants) // nobody stands before the star
                    EXPECT_EQ(ViewOf(other).object().alpha, &other == &hero ? 1 : 0);
            }
            WaitForTurn();
            for (const auto& other : State().Players.Combatants) EXPECT_EQ(ViewOf(other).object().alpha, 1);
            Wait(1.5);
            EXPECT_LT(glm::distance(CameraPosition(), home), 1e-3);
            EXPECT_FLOAT_EQ(Camera::Main()->lens.fieldOfView, fieldOfView);
            EXPECT_EQ(BarOf(hero).object().EffectiveAlpha(), 1);
            PassTurn();
        }
}

TEST_F(ShowsTest, NoUltimateCutsOffItsHerosHeadInAnyPlace) {
    BeginIn({{"DO"}});
    const auto expectHeadInView = [&](const CharacterView& view) {
        constexpr float HalfWidth = 0.55f;
        for (const vec2 screen : {vec2(1024, 768), vec2(1280, 720), vec2(1680, 720)}) {
            SetScreenSize(screen);
            for (const float x : {-HalfWidth, HalfWidth}) {
                const vec3 corner = view.object().Find("Pose")->ToWorld({x, view.Data().Height, 0});
                const vec2 at(Camera::Main()->WorldToViewport(corner));
                EXPECT_EQ(at, glm::clamp(at, 0.f, 1.f)) << "at width " << screen.x;
            }
        }
    };
    for (const auto* team = std::begin(Heroes); team != std::end(Heroes); team += 4) {
        EnterHarmless("arena0", {team, team + 4});
        WaitForTurn();
        for (auto& hero : State().Players.Combatants)
            for (const auto& place : world.Find<DungeonSettings>()->PlayerSpawnPoints->SpawnPoints) {
                SCOPED_TRACE(hero.Character->AssetId + " in " + place->name);
                PassTurn();
                ViewOf(hero).object().SetWorldPosition(place->WorldPosition());
                Play(hero, hero.ActiveAbilities.back().Ability->Name);
                for (double time = 0.3; time < 2.5; time += 0.3) {
                    WaitForShowTime(hero, time);
                    expectHeadInView(ViewOf(hero));
                }
                WaitForTurn();
            }
        Leave();
    }
}

TEST_F(ShowsTest, LeavingDuringAnUltimateLeavesNothingBehind) {
    BeginIn({{"OO"}});
    std::vector<std::pair<vec3, std::size_t>> starts; // the camera, and the number of effects that exist
    for (int battle = 0; battle < 2; ++battle) {
        EnterHarmless("arena0", {"Drubb", "Fenna"});
        WaitForTurn();
        Wait(1.5);
        EXPECT_EQ(Dim(), 0);
        const vec3 camera = CameraPosition();
        Play(Hero(0), "The Whole Lake");
        WaitForShowTime(Hero(0), 1);
        const auto effects = world.FindAll<InstantiatableEffect>();
        starts.emplace_back(camera, effects.size());
        Leave();
        for (const auto& effect : effects) EXPECT_TRUE(effect && effect->object().GetInParents<PoolContainer>());
    }
    EXPECT_LT(glm::distance(starts[0].first, starts[1].first), 1e-3);
    EXPECT_EQ(starts[0].second, starts[1].second);
}

} // namespace Korvane::Client
