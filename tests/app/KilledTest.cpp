#include "client/services/nodes/MapNodeService.h"
#include "client/services/resources/PlayerResourceService.h"
#include "client/services/roster/ICharacterService.h"
#include "client/start/Bootstrapper.h"
#include "common/data/Files.h"
#include "sandbox/GameData.h"
#include "sandbox/Player.h"
#include "tests/client/HandPlayer.h"
#include "tests/client/Navigator.h"
#include "tests/client/TutorialPlayer.h"
#include "tests/common/GameDataScope.h"
#include <csignal>
#include <random>
#include <sys/resource.h>
#include <thread>
#include <variant>

// A child process plays with the gateway inside it, as the program does, and is killed. Then the game is started again
// on the files that it left.
namespace Korvane::Client {
using namespace testing;
using namespace std::chrono;
using Sandbox::NewPlayer;
namespace fs = std::filesystem;

namespace {

/// All that outlives the process.
struct SavedFiles {
    TempFolder client, gateway;

    SavedFiles() = default;
    SavedFiles(const SavedFiles& other) {
        copy(other.client.path, client.path, fs::copy_options::recursive);
        copy(other.gateway.path, gateway.path, fs::copy_options::recursive);
    }
    fs::path playerFile() const { return gateway.path / "player.json"; }
    std::vector<fs::path> FindUnfinished() const {
        std::vector<fs::path> found;
        for (const auto* folder : {&client, &gateway})
            for (const auto& file : fs::recursive_directory_iterator(folder->path))
                if (file.path().extension() == ".unfinished") found.push_back(file.path());
        return found;
    }
    Sandbox::PlayerState Player() const { return FromJson<Sandbox::PlayerState>(*ReadFile(playerFile())); }
};

struct Launch {
    TimeSpan later{}; // than the first one on the same files
    bool withTutorial = false;
    NewPlayer player;
};

/// One run of the game and its gateway.
struct Process : TutorialApp {
    std::optional<Sandbox::LocalGateway> gateway;

    Process(const SavedFiles& files, const Launch& launch) {
        clock.Advance(launch.later);
        playsTutorial = launch.withTutorial;
        std::optional<GameDataScope> gameData;
        if (launch.withTutorial) gameData.emplace();
        gateway.emplace(Sandbox::GatewayOptions{.stateFile = files.playerFile(), .seed = 1, .player = launch.player});
        Start(files.client, *gateway);
    }
    void WaitForHub() {
        WaitFor("MainScreen");
        Wait(1);
    }
};
using Actions = std::function<void(Process&)>;

struct InNextSave {
    bool operator==(const InNextSave&) const = default;
    friend void PrintTo(InNextSave, std::ostream* out) { *out << "the next save"; }
};
/// When a process is killed: somewhere in the frame with that number, when the gateway has carried out a request to
/// that path and has not answered yet, or when it has written the first bytes of a file.
using Moment = std::variant<std::uint64_t, std::string, InNextSave>;

/// The same numbers in every run, but for `--gtest_shuffle`.
std::uint64_t RandomBetween(std::uint64_t from, std::uint64_t to) {
    static std::mt19937 random(GTEST_FLAG_GET(shuffle) ? UnitTest::GetInstance()->random_seed() : 0);
    return std::uniform_int_distribution(from, to)(random);
}

[[noreturn]] void Die() {
    if (Test::HasFailure()) std::_Exit(1);
    for (;;) kill(getpid(), SIGKILL);
}

/// The system cuts a write short at the limit, and raises the signal at the next one.
void DieInNextSave() {
    if (Test::HasFailure()) Die();
    std::signal(SIGXFSZ, [](int) { kill(getpid(), SIGKILL); });
    const rlimit fileSize{16, 16};
    setrlimit(RLIMIT_FSIZE, &fileSize);
}

/// Starts the game in a child process, which must be killed at that moment of `play`, with nothing in its log.
void PlayUntilKilled(
    const SavedFiles& files, Launch launch, const Moment& moment, const Actions& play,
    const Actions& approach = [](Process&) {}) {
    const microseconds intoTheFrame(RandomBetween(0, 500));
    const auto child = [&] {
        Process process(files, launch);
        const auto timer = process.world.Ticked.Subscribe([&] {
            if (moment != Moment(process.world.frame)) return;
            std::thread([=] { std::this_thread::sleep_for(intoTheFrame), Die(); }).detach();
        });
        if (const auto* path = std::get_if<std::string>(&moment))
            process.gateway->Rewrite(*path, [](std::string) -> std::string { Die(); });
        approach(process);
        if (moment == Moment(InNextSave())) DieInNextSave();
        play(process);
        process.Wait(60);
    };
    EXPECT_EXIT(child(), KilledBySignal(SIGKILL), Not(HasSubstr("[error]")));
}

/// Balances, heroes' levels and won battles, as the client has them.
using Holdings = std::map<std::string, std::int64_t>;
Holdings CurrentHoldings() {
    Holdings holdings;
    for (const auto& balance : GetService<PlayerResourceService>().GetAll())
        holdings[balance->ResourceId] = balance->Amount;
    for (const auto& hero : GetService<ICharacterService>().GetHeroes())
        if (const auto& owned = hero->PlayerCombatant.Value()) holdings[owned->Id.ToString()] = owned->Level;
    holdings["first battle won"] = bool(GetService<MapNodeService>().Get("meadow_01")->Resolved);
    return holdings;
}

/// Something that changes the player's holdings in one step.
struct Activity {
    std::string name;
    Actions approach, play;
    std::string payment; // how the path of the request ends after which nothing may be lost
};
void PrintTo(const Activity& activity, std::ostream* out) { *out << activity.name; }

Actions Taps(std::vector<std::string> paths) {
    return [=](Process& process) {
        for (const auto& path : paths) Navigator{process}.Tap(path);
    };
}

void PrepareFirstBattle(Process& process) {
    const Navigator navigator{process};
    Taps({"PlayButton", "meadow_01"})(process);
    while (navigator.Find("GoOn")) navigator.Tap("GoOn");
    navigator.Tap("Start");
}

void WinBattle(Process& process) {
    process.Tap("Ready");
    process.WaitFor(UiId::CombatHybrid);
    const HandPlayer hand{process};
    hand.PlayToTheEnd();
    hand.LeaveEndScreens();
}

const Activity Activities[] = {
    {"Battle", PrepareFirstBattle, WinBattle, "combat/resolve"},
    {"PurchaseForMoney", Taps({"ShopButton", "SunbeadsTab"}), Taps({"Pinch of Sunbeads"}), "payment/1/purchase"},
    {"PurchaseOfAChest", Taps({"ShopButton", "GachaTab", "GachaStall/Tiles/#0"}), Taps({"Buy"}), "/purchase"},
    {"Upgrade", Taps({"HeroesButton", "HeroCard"}), Taps({"LevelUpButton"}), "/levelup"},
    {"Claim", Taps({"ShopButton", "GiftsTab"}), Taps({"GiftButton"}), "/claim"},
};

struct KilledDeathTest : TestWithParam<Activity> {
    const Activity& activity = GetParam();
    SavedFiles installed;
    Holdings before, after;
    std::vector<Moment> moments;

    KilledDeathTest() {
        // Breakfast is above its cap, so that time doesn't change it.
        Process first(installed,
                      {.player = NewPlayer().Level(10).Has("energy_campaign", 200).Has("currency_soft", 2000)});
        first.EnterHub();
        before = CurrentHoldings();
    }

    /// An undisturbed run shows the outcome, and the frames and requests of the activity.
    void Rehearse() {
        const SavedFiles files = installed;
        Process process(files, {1h});
        process.WaitForHub();
        activity.approach(process);
        const auto firstFrame = process.world.frame;
        activity.play(process);
        after = CurrentHoldings();
        const auto requests = process.gateway->Requests();
        const auto payment = std::ranges::find_if(requests, Matches(EndsWith(activity.payment)));
        ASSERT_NE(payment, requests.end());
        moments.emplace_back(payment->substr(payment->find(' ') + 1));
        moments.emplace_back(InNextSave());
        moments.emplace_back(RandomBetween(firstFrame, process.world.frame));
        moments.emplace_back(RandomBetween(firstFrame, firstFrame + 8)); // around the tap
    }

    /// The next start grants what has been paid for with money. It is killed before it hears that this is done.
    static void KillWhileGrantingPaidPurchases(const SavedFiles& files) {
        const auto wallet = files.Player().Platform.Wallet;
        for (const auto& purchase : wallet.Consumables)
            if (purchase.State != Payment::ProductState::CONSUMED)
                PlayUntilKilled(files, {90min}, "payments/consume/" + purchase.Id.ToString(), &Process::WaitForHub);
    }

    static Holdings HoldingsAfterStart(const SavedFiles& files, TimeSpan later) {
        Process process(files, {later});
        process.WaitForHub();
        return CurrentHoldings();
    }
};

void PlayTutorial(Process& process) { TutorialPlayer(process).PlayToTheEnd(); }

std::string FennasId(const SavedFiles& files) {
    const auto heroes = files.Player().Combatants;
    return std::ranges::find(heroes, AsGuid("Fenna"), &PlayerCombatant::CharacterId)->Id.ToString();
}

struct UndisturbedTutorial {
    Holdings holdings;
    std::uint64_t frames = 0;

    UndisturbedTutorial() {
        const SavedFiles files;
        Process process(files, {.withTutorial = true});
        PlayTutorial(process);
        holdings = CurrentHoldings();
        frames = process.world.frame;
    }
    static const UndisturbedTutorial& Get() {
        static const UndisturbedTutorial tutorial;
        return tutorial;
    }
};

/// Plays what is left of the tutorial. It grants a battle's rewards, a player level and a gift, and sells a hero level.
void ExpectTutorialCountsOnce(const SavedFiles& files, TimeSpan later) {
    const auto& undisturbed = UndisturbedTutorial::Get().holdings;
    Process process(files, {later, true});
    process.WaitUntil("the game has started", Bootstrapper::IsStarted);
    if (process.CurrentStep() == "dawn" && !CurrentHoldings().at("first battle won")) { // no lesson leads there again
        process.WaitForHub();
        PrepareFirstBattle(process);
        process.Tap("Ready");
    }
    PlayTutorial(process);
    auto holdings = CurrentHoldings();
    const auto heroLevelsBought = holdings[FennasId(files)] - 1;
    EXPECT_LE(heroLevelsBought, 1);
    if (heroLevelsBought == 0) // the price of her second level
        holdings["currency_soft"] -= Sandbox::LoadGameData("sandbox/data")
                                         ->Configs.Get<Model::LevelingConfig>()
                                         ->LevelingRequirements.front()
                                         .SoftCurrency;
    for (const auto* resource : {"currency_soft", "currency_hard", "collectable_player_xp"})
        EXPECT_EQ(holdings[resource], undisturbed.at(resource)) << resource;
}

} // namespace

TEST_P(KilledDeathTest, ActivityIsDoneOnceOrNotAtAll) {
    Rehearse();
    ASSERT_NE(before, after);
    for (const auto& moment : moments) {
        SCOPED_TRACE("killed at " + PrintToString(moment));
        const SavedFiles files = installed;
        PlayUntilKilled(files, {1h}, moment, activity.play, [this](Process& process) {
            process.WaitForHub();
            activity.approach(process);
        });
        KillWhileGrantingPaidPurchases(files);
        const bool isPaid =
            std::holds_alternative<std::string>(moment) || !files.Player().Platform.Wallet.Transactions.empty();
        const auto holdings = HoldingsAfterStart(files, 2h);
        EXPECT_THAT(holdings, AnyOf(after, isPaid ? after : before));
        if (isPaid) EXPECT_EQ(HoldingsAfterStart(files, 3h), after) << "at the second start";
    }
}
INSTANTIATE_TEST_SUITE_P(, KilledDeathTest, ValuesIn(Activities), PrintToStringParamName());

TEST(KilledTutorialDeathTest, GoesOnAfterEachRequestThatChangesThePlayer) {
    const SavedFiles files;
    TimeSpan later{};
    const auto killAt = [&](const std::string& path) {
        SCOPED_TRACE("killed at " + path);
        PlayUntilKilled(files, {later += 10min, true}, path, PlayTutorial);
    };
    for (const auto* path : {"auth", "combat/start", "combat/resolve", "player/profile/levelup"}) killAt(path);
    killAt("player/combatants/" + FennasId(files) + "/levelup");
    killAt("gifts/daily/0/claim");
    ExpectTutorialCountsOnce(files, later + 1min);
}

TEST(KilledTutorialDeathTest, KeepsItsProgressWhenKilledWhileSavingIt) {
    const SavedFiles files;
    PlayUntilKilled(files, {.withTutorial = true}, InNextSave(), PlayTutorial,
                    [](Process& process) { TutorialPlayer(process).PlayToLesson("drag card"); });
    const auto unfinished = files.FindUnfinished();
    ASSERT_THAT(unfinished, SizeIs(1));
    last_write_time(unfinished[0], fs::file_time_type::clock::now() - 2min);
    const auto beingWritten = files.client.path / "GameData" / "by another game.unfinished";
    ReplaceFile(beingWritten, "");
    Process process(files, {10min, true});
    process.WaitUntil("the game has started", Bootstrapper::IsStarted);
    EXPECT_EQ(process.CurrentStep(), "kitchen_door");
    EXPECT_THAT(files.FindUnfinished(), ElementsAre(beingWritten));
}

TEST(KilledTutorialDeathTest, GoesOnAfterAnyFrame) {
    const auto frames = UndisturbedTutorial::Get().frames;
    // In the first start, anywhere, and in the last lessons, which are short and buy things.
    for (const auto frame : {RandomBetween(1, 40), RandomBetween(1, frames), RandomBetween(frames - 900, frames)}) {
        SCOPED_TRACE("killed in frame " + std::to_string(frame));
        const SavedFiles files;
        PlayUntilKilled(files, {.withTutorial = true}, frame, PlayTutorial);
        ExpectTutorialCountsOnce(files, 10min);
    }
}

} // namespace Korvane::Client
