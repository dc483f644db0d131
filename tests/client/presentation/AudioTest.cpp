#include "client/foundation/assets/IAssetPathProvider.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/presentation/Install.h"
#include "client/presentation/audio/AudioComponents.h"
#include "client/presentation/audio/AudioEventArgs.h"
#include "client/presentation/audio/AudioPathProviders.h"
#include "combat_engine/state/CombatState.h"
#include "engine/audio/SoundEngine.h"
#include "engine/device/Folders.h"
#include "engine/device/Preferences.h"
#include "tests/client/ScreensTest.h"

namespace Korvane::Client {
using namespace testing;
using Engine::Folders, Engine::SoundEngine;

struct AudioTest : ScreensTest {
    AudioTest() {
        InstallAudio(container);
        Engine::Folders::SetData(tempContent.path / "data");
        audio().LoadBank("DefaultSoundBank");
        audio().LoadBank("DLCSoundBank");
    }
    SoundEngine& sounds = SoundEngine::Get();
    IAudioWrapper& audio() { return AudioWrapper::Instance(); }

    std::vector<std::string> PlayingEvents() {
        std::vector<std::string> all;
        for (const auto& each : sounds.PlayingNow()) all.push_back(each.event + (each.paused ? " paused" : ""));
        return all;
    }
    auto PostCount(const std::string& event) {
        return std::ranges::count_if(sounds.logEntries(), [&](auto& line) { return line.starts_with(event + " on"); });
    }
    /// The switch value for non-positional sounds.
    std::string Switch(const std::string& group) { return sounds.Switch(group, *Find("AudioManager")); }
};

TEST_F(AudioTest, MusicContinuesAcrossScenes) {
    using Theme = ThemeAudioTrigger::Theme;
    const auto enter = [this](Theme theme, Theme environment) {
        SceneObject::Make("Scene").Add<ThemeAudioTrigger>([&](auto& trigger) {
            trigger.theme = theme;
            trigger.environment = environment;
        });
        Frame();
    };
    enter(Theme::Boat, Theme::Green);
    EXPECT_THAT(PlayingEvents(), ElementsAre("Music_Battle_Boat", "Ambience_Green"));
    audio().PauseMusic();
    EXPECT_THAT(PlayingEvents(), ElementsAre("Music_Battle_Boat paused", "Ambience_Green"));
    enter(Theme::Boat, Theme::Green);
    EXPECT_THAT(PlayingEvents(), ElementsAre("Music_Battle_Boat", "Ambience_Green"));
    EXPECT_EQ(PostCount("Music_Battle_Boat"), 1);
    EXPECT_EQ(PostCount("Ambience_Green"), 1);
    enter(Theme::Boat, Theme::Blue);
    EXPECT_THAT(PlayingEvents(), ElementsAre("Music_Battle_Boat", "Ambience_Blue"));
    enter(Theme::Boat, Theme::None);
    EXPECT_THAT(PlayingEvents(), ElementsAre("Music_Menu_Main"));
    audio().StopMusic(0);
    audio().PlayMusic("Music_Menu_Main");
    EXPECT_EQ(PostCount("Music_Menu_Main"), 2);
}

TEST_F(AudioTest, StoppedMusicAndAmbienceStartWhenTheyAreAskedForAgain) {
    audio().PlayAmbience("Ambience_Green");
    audio().StopEvent("Ambience_Green", {});
    audio().PlayMusic("Music_Battle_Green");
    audio().PostEvent("UI_WinScreen");
    Wait(0.6);
    EXPECT_THAT(PlayingEvents(), ElementsAre("UI_WinScreen"));
    audio().PlayMusic("Music_Battle_Green");
    audio().PlayAmbience("Ambience_Green");
    EXPECT_THAT(PlayingEvents(), ElementsAre("UI_WinScreen", "Music_Battle_Green", "Ambience_Green"));
}

TEST_F(AudioTest, ListenerFollowsTheCameraThatItWasGiven) {
    auto& camera = SceneObject::Make("Camera");
    camera.tag = "MainCamera";
    camera.Add<Engine::Camera>();
    camera.position = {5, 0, 0};
    const auto listener = audio().GetActiveListener();
    Frame();
    EXPECT_EQ(listener->WorldPosition(), vec3(0));
    audio().RefreshAudioListener();
    camera.position.x = 7;
    Frame();
    EXPECT_EQ(listener->WorldPosition().x, 7);
}

static Combat::CombatState BattleAgainst(int living, int dead) {
    std::vector<Combat::CombatantState> enemies;
    for (int i = 0; i < living + dead; ++i)
        enemies.emplace_back(Combat::StatsState({.Health = FixedPoint(i < living ? 10 : 0)}), nullptr, nullptr,
                             std::nullopt, std::vector<Combat::AbilityState>(), std::vector<Combat::AbilityState>(),
                             Combat::CombatantType::Npc);
    std::vector<Combat::WaveState> waves;
    waves.emplace_back(nullptr, Combat::TeamState(std::move(enemies)));
    Combat::DungeonState dungeon(nullptr, std::move(waves));
    dungeon.NextWave();
    return {std::move(dungeon), Combat::TeamState({}), nullptr};
}

TEST_F(AudioTest, MusicIntensityFollowsTheEnemyCount) {
    for (const auto& [living, stage] : {std::pair(0, "A"), {1, "C"}, {2, "B"}, {3, "A"}, {7, "A"}}) {
        const auto battle = BattleAgainst(living, 2);
        audio().PostEventArgs("OnEnemyCountAudioEvent", OnEnemyCountAudioEventArgs{battle});
        EXPECT_EQ(Switch("SG_Music_Progression"), stage) << living;
    }
    audio().PostEventArgs("OnCombatAudioEvent", CombatStateAudioEventArgs{.OnExit = true});
    EXPECT_EQ(sounds.State("Pause_Game"), "Unpaused");
}

TEST_F(AudioTest, FullscreenPopupsSetTheirAudioState) {
    for (const auto& [screen, state] : {std::pair("Shop", "Off"), {"", "On"}, {"Gachas", "Off"}, {"Map", "On"}}) {
        audio().PostEventArgs("OnFullscreenPopupAudioEvent", OnFullscreenPopupAudioEventArgs{screen});
        EXPECT_EQ(sounds.State("Fullscreen_Popup"), state) << screen;
    }
}

TEST_F(AudioTest, IslandSelectsItsAmbience) {
    for (const auto& [island, color] :
         {std::pair("IslandPurple2", "Purple"), {"YellowOnGreen", "Green"}, {"Yellow", "Yellow"}, {"", "Green"}}) {
        audio().PostEventArgs("OnIslandChangeAudioEvent", LoadIslandAudioEventArgs{island});
        EXPECT_EQ(Switch("SG_Lab_Island"), color) << island;
    }
}

TEST_F(AudioTest, CameraHeightSetsAmbienceIntensity) {
    const std::pair<SetAmbienceHeightAudioEventArgs, float> heights[] = {
        {{1, "", true}, 1.f}, {{1, "Island1", true}, 0.5f}, {{0.25f, "Island1", false}, 0.25f}};
    for (const auto& [args, intensity] : heights) {
        audio().PostEventArgs("SetAmbienceHeightAudioEvent", args);
        EXPECT_EQ(sounds.Parameter("Ambience_Lab_Intensity"), intensity);
    }
}

TEST_F(AudioTest, MapAmbiencePlaysWhileTheMapIsOpen) {
    audio().PostEventArgs("OnWorldAmbienceAudioEvent", LoadIslandAudioEventArgs{"", true});
    EXPECT_THAT(PlayingEvents(), ElementsAre("Ambience_Lab_Main"));
    audio().PostEventArgs("OnWorldAmbienceAudioEvent", LoadIslandAudioEventArgs{"", false});
    Wait(0.6);
    EXPECT_THAT(PlayingEvents(), IsEmpty());
}

TEST_F(AudioTest, VolumeChangeIsAppliedAndSaved) {
    audio().PostEventArgs("ToggleAudioEventArgs", SoundSettingsAudioEventArgs{"SfxVol", 0.25f});
    EXPECT_EQ(Engine::Preferences::Number("SfxVol", 1), 0.25f);
    EXPECT_EQ(sounds.Parameter("SfxVol"), 0.25f);
}

TEST_F(AudioTest, InvalidEventsDoNotThrow) {
    audio().PostEventArgs("NobodyHearsThis", 1);
    audio().PostEventArgs("OnCombatAudioEvent", 1);
    EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("OnCombatAudioEvent")));
}

TEST_F(AudioTest, DelaysCountRealTime) {
    world.timeScale = 0;
    audio().PostEvent("Ambience_Green", 0.5f);
    audio().PostEventArgs("ButtonAudioEvent", ButtonAudioEventArgs{ButtonAudioType::Back}, 0.5f);
    audio().SetState("Pause_Game", "Paused", 0.5f);
    audio().StopEvent("Ambience_Green", "", {}, 1);
    Wait(0.4);
    EXPECT_THAT(PlayingEvents(), IsEmpty());
    EXPECT_EQ(sounds.State("Pause_Game"), "Paused");
    Wait(0.4);
    EXPECT_THAT(PlayingEvents(), Contains("Ambience_Green"));
    EXPECT_EQ(PostCount("UI_Default_Button_Back"), 1);
    EXPECT_EQ(sounds.State("Pause_Game"), "None");
    Wait(0.4);
    EXPECT_THAT(PlayingEvents(), IsEmpty());
}

TEST_F(AudioTest, ActionsReachOnlyTheirObject) {
    auto& torch = SceneObject::Make("Torch");
    audio().PostEvent("Ambience_Torch");
    audio().PostEvent("Ambience_Torch", torch);
    audio().PauseEvent("Ambience_Torch", 200);
    Wait(0.3);
    EXPECT_THAT(PlayingEvents(), ElementsAre("Ambience_Torch paused", "Ambience_Torch"));
    audio().StopEvent("Ambience_Torch", torch, 200); // a fade acts on the audio manager's object
    Wait(0.3);
    EXPECT_THAT(PlayingEvents(), ElementsAre("Ambience_Torch"));
    audio().StopEvent("Ambience_Torch", torch);
    EXPECT_THAT(PlayingEvents(), IsEmpty());
}

TEST_F(AudioTest, CallbacksComeOnlyForTheirFlags) {
    using enum AudioCallBackTypes;
    std::vector<AudioCallBackTypes> once, looped;
    audio().PostEvent("UI_Whoosh", Duration | EndOfEvent | Marker, [&](auto type, auto&) { once.push_back(type); });
    audio().PostEvent("Ambience_Green", EndOfEvent, [&](auto type, auto&) { looped.push_back(type); });
    Wait(1);
    EXPECT_THAT(once, ElementsAre(Duration, EndOfEvent));
    EXPECT_THAT(looped, IsEmpty());
    audio().StopEvent("Ambience_Green", {});
    Frame();
    EXPECT_THAT(looped, ElementsAre(EndOfEvent));
}

TEST_F(AudioTest, OneShotAmbienceRepeatsUntilTheAmbienceStops) {
    audio().PlayAmbience("Ambience_Green");
    auto& host = SceneObject::Make("Host").Add<AnimationAudioHandler>();
    const auto loop = host.Start(audio().PlayAmbienceOneShot("UI_Wind", 0.9f, 1, true, "Gust", 0.2f, 0.3f));
    Wait(2.5);
    audio().StopAmbience();
    Wait(2);
    EXPECT_EQ(PostCount("UI_Wind"), 3);
    EXPECT_THAT(sounds.Parameter("Gust"), AllOf(Ge(0.2f), Le(0.3f)));
    EXPECT_FALSE(loop.running());
}

TEST_F(AudioTest, BanksLoadOnceTheirProviderHasAddedTheFolder) {
    struct Downloads : IAssetPathProvider {
        std::string GetPath(const std::string& id) const override {
            return (Folders::Packaged() / "got" / id).string();
        }
        std::vector<std::string> GetAllPaths() const override { return {}; }
        bool Has(const std::string&) const override { return true; }
    } downloads;
    const auto* bank = R"({ "type": "SoundBank", "events": { "New": { "layers": [ { "sound": "tap" } ] } } })";
    Write("got/Got.bnk", bank);
    Write("resources/banks/common/Draft.bnk", bank);
    std::vector<Engine::SoundResult> results;
    const auto listener = audio().OnBankLoaded.Subscribe([&](auto&, auto& args) { results.push_back(args.Result); });

    VantorAudioPathProvider downloaded(downloads);
    downloaded.Load("Got");
    EXPECT_THAT(failures.Take(), ElementsAre("Failed to load [Got]"));
    downloaded.AddBasePath("Got");
    downloaded.Load("Got");
    audio().UnLoadBank("Got.bnk");
    audio().PostEvent("New");
    EXPECT_THAT(PlayingEvents(), IsEmpty());

    EditorAudioPathProvider().AddBasePath("");
    SceneObject::Make("Loader").Add<EditorBankLoader>([](auto& it) { it.data = "Draft"; }).LoadEditorBank();
    audio().PostEvent("New");
    EXPECT_THAT(PlayingEvents(), ElementsAre("New"));
    using enum Engine::SoundResult;
    EXPECT_THAT(results, ElementsAre(FileNotFound, Success, Success));
}

TEST_F(AudioTest, AnimationEventPlaysTheStarSound) {
    auto& stars = SceneObject::Make("Stars").Add<AnimationAudioHandler>();
    stars.PlayVictoryStars(3);
    EXPECT_EQ(Switch("SG_Battle_Star"), "Star_3");
    EXPECT_THAT(PlayingEvents(), ElementsAre("UI_Battle_Star"));
}

} // namespace Korvane::Client
