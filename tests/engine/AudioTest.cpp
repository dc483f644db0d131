#include "engine/audio/SoundDevice.h"
#include "engine/audio/SoundEngine.h"
#include "tests/engine/ContentTest.h"
#include <SDL2/SDL.h>
#include <csignal>
#include <cstdlib>
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

using namespace Engine;

namespace {

struct AudioTest : ContentTest {
    SceneObject& manager = SceneObject::Make("AudioManager");
    SceneObject& island = SceneObject::Make("Island");
    AudioTest() {
        Write("sounds/Tap", R"({ "lines": [ { "notes": "A4", "step": 0.2 } ] })");
        Write("sounds/Tune",
              R"({ "loops": true, "lines": [ { "notes": "C4 - E4 .", "step": 0.5 }, { "notes": "C3" } ] })");
        Write("banks/common/Default.bnk", R"({ "events": {
            "Tap": { "layers": [ { "sound": "Tap" } ] },
            "Stars": { "layers": [ { "sound": "Tap", "when": { "Star": ["2", "3"] } } ] },
            "NoStars": { "layers": [ { "sound": "Tap", "when": { "Star": ["None"] } } ] },
            "Music": { "volume": "MusicVol", "layers": [ { "sound": "Tune" } ] },
            "Hush": { "stops": ["Music"], "layers": [ { "sound": "Tap" } ] } } })");
    }
    SoundEngine& sounds = SoundEngine::Get();

    std::string PlayingEvents() {
        std::string all;
        for (const auto& each : sounds.PlayingNow())
            all += each.event + "@" + (each.object ? each.object->name : "") + (each.paused ? "(paused) " : " ");
        return all;
    }
};

} // namespace

TEST_F(AudioTest, EventsPlayUntilTheyEndOrAreStopped) {
    EXPECT_EQ(sounds.LoadBank("DLC.bnk"), SoundResult::FileNotFound);
    EXPECT_EQ(sounds.LoadBank("Default.bnk"), SoundResult::Success);
    sounds.Post("Tap", manager);
    sounds.Post("Music", manager);
    sounds.Post("Music", island);
    sounds.Post("NobodyWroteThis", manager);
    EXPECT_EQ(PlayingEvents(), "Tap@AudioManager Music@AudioManager Music@Island ");
    world.timeScale = 0; // sounds run on real time
    Frames(3);
    EXPECT_EQ(PlayingEvents(), "Music@AudioManager Music@Island ");

    sounds.ApplyAction(SoundAction::Pause, "Music", manager);
    EXPECT_EQ(PlayingEvents(), "Music@AudioManager(paused) Music@Island ");
    sounds.ApplyAction(SoundAction::Stop, "Music", island, 500, Ease::InOutSine);
    Frames(3);
    EXPECT_EQ(PlayingEvents(), "Music@AudioManager(paused) Music@Island ");
    Frames(1);
    EXPECT_EQ(PlayingEvents(), "Music@AudioManager(paused) ");
    sounds.ApplyAction(SoundAction::Resume, "Music", manager);
    EXPECT_EQ(PlayingEvents(), "Music@AudioManager ");

    // A loop ends with its object, or when another event stops it wherever it plays.
    sounds.Post("Music", island);
    island.Destroy();
    Frames(2);
    EXPECT_EQ(PlayingEvents(), "Music@AudioManager ");
    sounds.Post("Hush", manager);
    Frames(9);
    EXPECT_EQ(PlayingEvents(), "");
    sounds.Post("Music", manager);
    EXPECT_EQ(sounds.UnloadBank("Default.bnk"), SoundResult::Success);
    EXPECT_EQ(PlayingEvents(), "");
    EXPECT_EQ(sounds.UnloadBank("Default.bnk"), SoundResult::NotLoaded);
}

TEST_F(AudioTest, EventSoundsOnceOnAnObjectInAFrame) {
    sounds.LoadBank("Default.bnk");
    for (auto* object : {&manager, &manager, &island}) sounds.Post("Tap", *object);
    EXPECT_EQ(PlayingEvents(), "Tap@AudioManager Tap@Island ");
    Frames(1);
    sounds.Post("Tap", manager);
    EXPECT_EQ(PlayingEvents(), "Tap@AudioManager Tap@Island Tap@AudioManager ");
}

TEST_F(AudioTest, StoresStatesAndParameters) {
    sounds.LoadBank("Default.bnk");
    EXPECT_EQ(sounds.State("Pause_Game"), "None");
    sounds.SetState("Pause_Game", "Paused");
    EXPECT_EQ(sounds.State("Pause_Game"), "Paused");
    EXPECT_EQ(sounds.Parameter("SfxVol"), 1);
    sounds.SetParameter("SfxVol", 0.3f);
    EXPECT_EQ(sounds.Parameter("SfxVol"), 0.3f);
}

TEST_F(AudioTest, SwitchSelectsLayersPerObject) {
    sounds.LoadBank("Default.bnk");
    sounds.SetSwitch("Star", "3", manager);
    EXPECT_EQ(sounds.Switch("Star", island), "");
    sounds.Post("Stars", island);
    EXPECT_EQ(PlayingEvents(), "");
    sounds.Post("Stars", manager);
    EXPECT_EQ(PlayingEvents(), "Stars@AudioManager ");
    sounds.Post("NoStars", manager);
    sounds.Post("NoStars", island);
    EXPECT_EQ(PlayingEvents(), "Stars@AudioManager NoStars@Island ");
    sounds.Unregister(manager);
    EXPECT_EQ(sounds.Switch("Star", manager), "");
}

struct RecordedAudioTest : AudioTest {
    SoundDevice* device;
    RecordedAudioTest() {
        auto recorded = std::make_unique<SoundDevice>();
        device = recorded.get();
        sounds.SetDevice(std::move(recorded));
        sounds.LoadBank("Default.bnk");
    }
    /// Plays for that time and returns the last frame's peak.
    float Hear(double seconds) {
        float peak = 0;
        for (const double end = world.realTime + seconds - 1e-6; world.realTime < end;) {
            Frames(1, 0.025);
            device->samples.WaitUntilReady();
            std::vector<vec2> block(Mixer::Rate / 40);
            device->mixer.Mix(block);
            peak = 0;
            for (const auto& frame : block) peak = std::max({peak, std::abs(frame.x), std::abs(frame.y)});
        }
        return peak;
    }
};

TEST_F(RecordedAudioTest, OneShotSoundsInTheFrameInWhichItIsPosted) {
    device->samples.WaitUntilReady();
    sounds.Post("Tap", manager);
    std::vector<vec2> block(1000);
    device->mixer.Mix(block);
    EXPECT_GT(std::abs(std::ranges::max(block, {}, &vec2::x).x), 0.1f);
}

TEST_F(RecordedAudioTest, MusicResumesWhereItStopped) {
    Write("sounds/Late", R"({ "loops": true, "lines": [ { "notes": ". . . C4 - -", "step": 0.5 } ] })");
    Write("banks/common/Music.bnk", R"({ "events": {
        "Resumed": { "resumes": true, "layers": [ { "sound": "Late" } ] },
        "Restarted": { "layers": [ { "sound": "Late" } ] } } })");
    sounds.LoadBank("Music.bnk");
    for (const auto* event : {"Resumed", "Restarted"}) {
        sounds.Post(event, manager);
        EXPECT_EQ(Hear(1), 0);
        EXPECT_GT(Hear(1), 0.1f);
        sounds.ApplyAction(SoundAction::Stop, event);
        EXPECT_EQ(Hear(0.1), 0);
    }
    sounds.Post("Resumed", manager);
    EXPECT_GT(Hear(0.5), 0.1f);
    sounds.ApplyAction(SoundAction::Stop, "Resumed");
    sounds.Post("Restarted", manager);
    EXPECT_EQ(Hear(0.5), 0);
}

TEST_F(RecordedAudioTest, LoopFallsSilentWithItsObject) {
    sounds.Post("Music", island);
    EXPECT_GT(Hear(0.5), 0.1f);
    island.Destroy();
    EXPECT_EQ(Hear(0.1), 0);
}

TEST_F(RecordedAudioTest, LayerThatIsHeardLaterJoinsInStep) {
    Write("sounds/Beat", R"({ "loops": true, "lines": [ { "notes": "C4 . . .", "step": 0.25 } ] })");
    Write("sounds/Reply", R"({ "loops": true, "halfRate": true, "lines": [ { "notes": ". . C4 .", "step": 0.25 } ] })");
    Write("banks/common/Music.bnk", R"({ "events": { "Duet": { "layers": [
        { "sound": "Beat" }, { "sound": "Reply", "when": { "Enemies": ["1"] } } ] } } })");
    sounds.LoadBank("Music.bnk");
    sounds.Post("Duet", manager);
    EXPECT_EQ(Hear(3.625), 0);
    sounds.SetState("Enemies", "1");
    EXPECT_EQ(Hear(0.825), 0);
    EXPECT_GT(Hear(0.2), 0.1f);
    EXPECT_EQ(Hear(0.25), 0);
}

TEST_F(RecordedAudioTest, ManySoundsTogetherStayWithinFullScale) {
    device->samples.WaitUntilReady();
    for (int i = 0; i < 30; ++i) {
        sounds.Post("Tap", SceneObject::Make("Enemy"));
        EXPECT_LT(Hear(0.025), 1);
    }
}

TEST_F(RecordedAudioTest, TunesThatAreNotPlayingMakeRoom) {
    const auto load = [this](const std::string& name) {
        Write("sounds/" + name,
              R"({ "loops": true, "lines": [ { "notes": "C4 . . . . . . . . . . .", "step": 6, "pan": 0.5 } ] })");
        const auto sound = content.Load<const Sound>("sounds/" + name); // 13 MB
        device->samples.Find(sound);
        device->samples.WaitUntilReady();
        EXPECT_LE(device->samples.bytes(), SampleCache::MemoryLimit);
        return device->samples.Find(sound);
    };
    const auto playing = load("Playing");
    for (const auto* name : {"A", "B", "C"}) load(name);
    EXPECT_EQ(device->samples.Find(content.Load<const Sound>("sounds/Playing")), playing);
}

TEST_F(RecordedAudioTest, SoundInTheMiddleTakesHalfTheMemory) {
    const auto hear = [this](const std::string& name, const std::string& pan) {
        Write("sounds/" + name, R"({ "halfRate": true, "lines": [ { "pan": )" + pan + " } ] }");
        const auto before = device->samples.bytes();
        const auto sound = content.Load<const Sound>("sounds/" + name);
        device->samples.Find(sound);
        device->samples.WaitUntilReady();
        device->mixer.Add({device->samples.Find(sound)});
        std::vector<vec2> block(Mixer::Rate); // longer than the sound
        device->mixer.Mix(block);
        float left = 0, right = 0;
        for (const auto& frame : block) left = std::max(left, frame.x), right = std::max(right, frame.y);
        return std::tuple(device->samples.bytes() - before, left, right);
    };
    device->samples.WaitUntilReady();
    const auto [size, left, right] = hear("Middle", "0");
    EXPECT_GT(left, 0.1f);
    EXPECT_EQ(left, right);
    EXPECT_EQ(hear("Left", "-1"), std::tuple(2 * size, left, 0.f));
}

TEST_F(AudioTest, PlaysThroughSdl) {
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    sounds.SetDevice(SoundDevice::Open());
    sounds.LoadBank("Default.bnk");
    for (int i = 0; i < 20; ++i) {
        sounds.Post("Tap", island);
        sounds.Post("Music", manager);
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        Frames(1, 0.05);
        sounds.ApplyAction(SoundAction::Stop, "Music");
    }
}

TEST_F(AudioTest, LostOutputIsOpenedAgain) {
    SDL_version version;
    SDL_GetVersion(&version);
    if (version.patch >= 50) GTEST_SKIP() << "On top of SDL 3, SDL 2 moves to another output by itself.";
    const TempFolder folder;
    const auto pipe = folder.path / "sound.pipe", recording = folder.path / "sound.raw";
    std::signal(SIGPIPE, SIG_IGN);
    ASSERT_EQ(mkfifo(pipe.c_str(), 0600), 0);
    const int reader = open(pipe.c_str(), O_RDONLY | O_NONBLOCK);
    SDL_QuitSubSystem(SDL_INIT_AUDIO); // an earlier test may have chosen another driver
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", pipe.c_str(), 1);
    sounds.SetDevice(SoundDevice::Open());
    close(reader); // so the next write fails
    setenv("SDL_DISKAUDIOFILE", recording.c_str(), 1);
    const auto isHeard = [&] { return exists(recording) && file_size(recording) > 0; };
    for (int tries = 0; tries < 1000 && !isHeard(); ++tries) {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        Frames(1);
    }
    EXPECT_TRUE(isHeard());
    sounds.SetDevice(nullptr);
    unsetenv("SDL_DISKAUDIOFILE");
}

TEST_F(AudioTest, MissingSoundCardIsReportedInOneLine) {
    setenv("SDL_AUDIODRIVER", "alsa", 1);
    setenv("AUDIODEV", "no-such-card", 1);
    SDL_QuitSubSystem(SDL_INIT_AUDIO); // an earlier test may have chosen another driver
    testing::internal::CaptureStderr();
    sounds.SetDevice(SoundDevice::Open());
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "There is no sound device, so the game runs silent.\n");
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    unsetenv("AUDIODEV");
}

TEST_F(AudioTest, SynthesizesPitchAndLengthFromNotes) {
    constexpr int Rate = 8000;
    const auto tap = content.Load<Sound>("sounds/Tap");
    EXPECT_NEAR(tap->length(), 0.25, 1e-6); // including the release
    const auto samples = tap->Render(Rate);
    ASSERT_EQ(samples.size(), 2 * 2000u);
    int waves = 0;
    for (std::size_t i = 2; i < samples.size(); i += 2) waves += samples[i - 2] < 0 && samples[i] >= 0;
    EXPECT_NEAR(waves, 440 * 0.25, 2);
    EXPECT_GT(*std::ranges::max_element(samples), 10000);
    EXPECT_EQ(content.Load<Sound>("sounds/Tune")->Render(Rate).size(), 2 * 2 * std::size_t(Rate));
}

TEST_F(AudioTest, ShortLineRepeatsIdenticallyInALoop) {
    constexpr int Rate = 8000;
    Write("sounds/Beat",
          R"({ "loops": true, "lines": [ { "step": 0.1 }, { "notes": ". . . . . . . . . .", "step": 0.1 } ] })");
    const auto beats = content.Load<Sound>("sounds/Beat")->Render(Rate);
    const auto second = beats.begin() + 2 * Rate / 10;
    EXPECT_TRUE(std::equal(beats.begin(), second, second));
}

/// How much more the high tones carry. One low-pass filter is enough to tell.
static double Brightness(std::span<const std::int16_t> samples) {
    double changes = 0, all = 0;
    for (std::size_t i = 2; i < samples.size(); i += 2) {
        changes += std::abs(samples[i] - samples[i - 2]);
        all += std::abs(samples[i]);
    }
    return changes / all;
}

TEST_F(AudioTest, VowelsDifferInTimbre) {
    const auto brightness = [&](const std::string& vowel) {
        Write("sounds/" + vowel,
              R"({ "lines": [ { "notes": "C4", "wave": "Saw", "syllables": ")" + vowel + R"(" } ] })");
        return Brightness(content.Load<Sound>("sounds/" + vowel)->Render(8000));
    };
    EXPECT_LT(brightness("m"), brightness("o"));
    EXPECT_LT(brightness("o"), brightness("a"));
    EXPECT_GT(brightness("ua"), brightness("u"));
}

TEST_F(AudioTest, NoiseSlides) {
    Write("sounds/Whoosh", R"({ "lines": [ { "notes": "C2", "wave": "Noise", "step": 1, "slide": 48 } ] })");
    const auto rendered = content.Load<Sound>("sounds/Whoosh")->Render(8000);
    const std::span<const std::int16_t> samples(rendered);
    EXPECT_GT(Brightness(samples.last(2000)), 1.5 * Brightness(samples.first(2000)));
}

TEST_F(AudioTest, InvalidNoteOrSyllableIsAContentError) {
    Write("sounds/Wrong", R"({ "lines": [ { "notes": "C4 H4" } ] })");
    EXPECT_THROW(content.Load<Sound>("sounds/Wrong"), ContentError);
    Write("sounds/Mute", R"({ "lines": [ { "notes": "C4 C4", "syllables": "a x" } ] })");
    EXPECT_THROW(content.Load<Sound>("sounds/Mute"), ContentError);
}
