#include "client/presentation/audio/AudioComponents.h"
#include "client/presentation/audio/IAudioWrapper.h"
#include "combat_engine/state/CombatState.h"
#include "engine/audio/SoundEngine.h"
#include "engine/device/Folders.h"
#include "engine/device/Preferences.h"
#include "tests/client/foundation/Screens.h"

namespace Korvane::Client {
using namespace testing;
using Engine::SoundEngine;

struct Audio : Screens {
    Audio() {
        Engine::Folders::SetData(own.path / "data");
        audio().LoadBank("DLCSoundBank");
    }
    SoundEngine& sounds = SoundEngine::Get();
    IAudioWrapper& audio() { return AudioWrapper::Instance(); }

    std::vector<std::string> Plays() {
        std::vector<std::string> all;
        for (const auto& each : sounds.PlayingNow()) all.push_back(each.event + (each.paused ? " paused" : ""));
        return all;
    }
    auto Posts(const std::string& event) {
        return std::ranges::count_if(sounds.monitored(), [&](auto& line) { return line.starts_with(event + " on"); });
    }
    /// The switch for sounds from everywhere.
    std::string Switch(const std::string& group) { return sounds.Switch(group, *Find("AudioManager")); }
};

TEST_F(Audio, MusicGoesOnFromSceneToScene) {
    using Theme = ThemeAudioTrigger::Theme;
    const auto enter = [this](Theme theme, Theme environment) {
        SceneObject::Make("Scene").Add<ThemeAudioTrigger>([&](auto& trigger) {
            trigger.theme = theme;
            trigger.environment = environment;
        });
        Frame();
    };
    enter(Theme::Boat, Theme::Green);
    EXPECT_THAT(Plays(), ElementsAre("Music_Battle_Boat", "Ambience_Green"));
    audio().PauseMusic();
    EXPECT_THAT(Plays(), ElementsAre("Music_Battle_Boat paused", "Ambience_Green"));
    enter(Theme::Boat, Theme::Green);
    EXPECT_THAT(Plays(), ElementsAre("Music_Battle_Boat", "Ambience_Green"));
    EXPECT_EQ(Posts("Music_Battle_Boat"), 1);
    EXPECT_EQ(Posts("Ambience_Green"), 1);
    enter(Theme::Boat, Theme::Blue);
    EXPECT_THAT(Plays(), ElementsAre("Music_Battle_Boat", "Ambience_Blue"));
    enter(Theme::Boat, Theme::None);
    EXPECT_THAT(Plays(), ElementsAre("Music_Menu_Main"));
    audio().StopMusic();
    audio().PlayMusic("Music_Menu_Main");
    EXPECT_EQ(Posts("Music_Menu_Main"), 2);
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

TEST_F(Audio, FollowsWhatTheGameTells) {
    for (const auto& [living, stage] : {std::pair(0, "A"), {1, "C"}, {2, "B"}, {3, "A"}, {7, "A"}}) {
        const auto battle = BattleAgainst(living, 2);
        audio().PostEventArgs("OnEnemyCountAudioEvent", OnEnemyCountAudioEventArgs{battle});
        EXPECT_EQ(Switch("SG_Music_Progression"), stage) << living;
    }
    audio().PostEventArgs("OnEnemyCountAudioEvent", OnEnemyCountAudioEventArgs{BattleAgainst(1, 0)});
    audio().PostEventArgs("OnCombatAudioEvent", CombatStateAudioEventArgs{.OnExit = true});
    EXPECT_EQ(Switch("SG_Music_Progression"), "A");
    EXPECT_EQ(sounds.State("Pause_Game"), "Unpaused");
    for (const auto& [screen, state] : {std::pair("Shop", "Off"), {"", "On"}, {"Gachas", "Off"}, {"Map", "On"}}) {
        audio().PostEventArgs("OnFullscreenPopupAudioEvent", OnFullscreenPopupAudioEventArgs{screen});
        EXPECT_EQ(sounds.State("Fullscreen_Popup"), state) << screen;
    }
    for (const auto& [island, color] :
         {std::pair("IslandPurple2", "Purple"), {"YellowOnGreen", "Green"}, {"Yellow", "Yellow"}, {"", "Green"}}) {
        audio().PostEventArgs("OnIslandChangeAudioEvent", LoadIslandAudioEventArgs{island});
        EXPECT_EQ(Switch("SG_Lab_Island"), color) << island;
    }
    const std::pair<SetAmbienceHeightAudioEventArgs, float> heights[] = {
        {{1, "", true}, 1.f}, {{1, "Island1", true}, 0.5f}, {{0.25f, "Island1", false}, 0.25f}};
    for (const auto& [args, intensity] : heights) {
        audio().PostEventArgs("SetAmbienceHeightAudioEvent", args);
        EXPECT_EQ(sounds.Parameter("Ambience_Lab_Intensity"), intensity);
    }
    audio().PostEventArgs("OnWorldAmbienceAudioEvent", LoadIslandAudioEventArgs{"", true});
    EXPECT_THAT(Plays(), ElementsAre("Ambience_Lab_Main"));
    audio().PostEventArgs("OnWorldAmbienceAudioEvent", LoadIslandAudioEventArgs{"", false});
    Wait(0.6);
    EXPECT_THAT(Plays(), IsEmpty());
    audio().PostEventArgs("ToggleAudioEventArgs", SoundSettingsAudioEventArgs{"SfxVol", 0.25f});
    EXPECT_EQ(Engine::Preferences::Number("SfxVol", 1), 0.25f);
    EXPECT_EQ(sounds.Parameter("SfxVol"), 0.25f);

    audio().PostEventArgs("NobodyHearsThis", 1);
    audio().PostEventArgs("OnCombatAudioEvent", 1);
    EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("OnCombatAudioEvent")));
}

TEST_F(Audio, IsCalledByAnimations) {
    auto& stars = SceneObject::Make("Stars").Add<AnimationAudioHandler>();
    stars.PlayVictoryStars(3);
    EXPECT_EQ(Switch("SG_Battle_Star"), "Star_3");
    EXPECT_THAT(Plays(), ElementsAre("UI_Battle_Star"));
}

} // namespace Korvane::Client
