#include "client/presentation/audio/AudioComponents.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "combat_engine/state/CombatState.h"
#include "engine/audio/SoundEngine.h"
#include "engine/device/Folders.h"
#include "engine/device/Preferences.h"
#include "tests/client/ScreensTest.h"
#include "client/presentation/audio/AudioEventArgs.h"
#include "client/presentation/Install.h"

namespace Korvane::Client {
using namespace testing;
using Engine::SoundEngine;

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
    audio().PostEventArgs("OnEnemyCountAudioEvent", OnEnemyCountAudioEventArgs{BattleAgainst(1, 0)});
    audio().PostEventArgs("OnCombatAudioEvent", CombatStateAudioEventArgs{.OnExit = true});
    EXPECT_EQ(Switch("SG_Music_Progression"), "A");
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

TEST_F(AudioTest, AnimationEventPlaysTheStarSound) {
    auto& stars = SceneObject::Make("Stars").Add<AnimationAudioHandler>();
    stars.PlayVictoryStars(3);
    EXPECT_EQ(Switch("SG_Battle_Star"), "Star_3");
    EXPECT_THAT(PlayingEvents(), ElementsAre("UI_Battle_Star"));
}

} // namespace Korvane::Client
