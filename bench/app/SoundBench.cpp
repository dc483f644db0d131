#include "bench/FrameMeter.h"
#include "client/services/islands/IslandService.h"
#include "engine/audio/SoundDevice.h"
#include "engine/audio/SoundEngine.h"
#include "tests/Loudness.h"
#include "tests/campaign/CampaignPlayer.h"
#include "tests/client/map/LastBattle.h"
#include <cmath>
#include <fmt/os.h>
#include <fstream>

namespace Korvane::Client {
namespace {

/// Records what a player hears as `build/sound.wav`, and the events with their times as `build/sound.txt`.
class SoundRecorder {
public:
    struct Ended {};

    /// After that time a frame throws `Ended`.
    SoundRecorder(Player& player, double seconds) : _player(player), _seconds(seconds) {
        auto device = std::make_unique<SoundDevice>();
        _device = device.get();
        _sounds.SetDevice(std::move(device));
        player.runFrame = [this](double seconds) { RunFrame(seconds); };
        constexpr int Channels = 2, Bytes = sizeof(std::int16_t) * Channels;
        const std::uint32_t size = std::uint32_t(seconds * Mixer::Rate) * Bytes;
        Write("RIFF", 36 + size, "WAVEfmt ", 16, std::int16_t(1), std::int16_t(Channels), Mixer::Rate,
              Mixer::Rate * Bytes, std::int16_t(Bytes), std::int16_t(16), "data", size);
    }
    ~SoundRecorder() { _player.runFrame = {}; }
    SoundRecorder(const SoundRecorder&) = delete;

    void Report(benchmark::State& state) const {
        ::Report(state, "samples beyond full scale", _clipped, 0);
        ::Report(state, "highest sample", _highest, 1);
        ::Report(state, "events posted twice in a frame", _repeated); // and heard once
        // What is playing stays, even above the cache's limit.
        ::Report(state, "sounds in memory, most (MB)", _mostBytes / 1e6, 45);
        for (const auto& [event, meter] : _music) {
            const bool isFinale = event == "Music_Morning"; // as loud as a battle with its blows
            ::Report(state, event + " (LUFS)", meter.Average(), isFinale ? -18 : -22);
        }
    }

private:
    template <class... Values> void Write(const Values&... values) {
        const auto write = [this](const auto& value) {
            if constexpr (std::is_array_v<std::remove_reference_t<decltype(value)>>)
                _wave.write(value, sizeof(value) - 1);
            else
                _wave.write(reinterpret_cast<const char*>(&value), sizeof(value));
        };
        (write(values), ...);
    }

    void RunFrame(double seconds) {
        const std::string mark = "frame";
        _sounds.AddLogEntry(mark);
        _player.world.Frame(seconds);
        ListEvents(mark);
        _device->samples.WaitUntilReady();
        _mostBytes = std::max(_mostBytes, _device->samples.bytes());
        std::vector<vec2> block(std::size_t(std::lround(seconds * Mixer::Rate)));
        _device->mixer.Mix(block);
        for (const auto& frame : block)
            for (const float sample : {frame.x, frame.y}) {
                _highest = std::max(_highest, std::abs(sample));
                _clipped += std::abs(sample) > 1;
                Write(std::int16_t(std::clamp(sample, -1.f, 1.f) * 32767));
            }
        MeasureMusic(block);
        _recorded += seconds;
        if (_recorded >= _seconds) throw Ended();
    }

    void ListEvents(const std::string& mark) {
        const auto& log = _sounds.logEntries();
        for (auto entry = std::find(log.rbegin(), log.rend(), mark).base(); entry != log.end(); ++entry) {
            _repeated += entry->ends_with(" again in the same frame");
            _events.print("{:7.2f} {}\n", _recorded, *entry);
        }
    }

    /// In the stretches of a second or more in which nothing else plays but the ambience, which is much quieter.
    void MeasureMusic(std::span<const vec2> block) {
        std::vector<std::string> heard;
        for (const auto& playing : _sounds.PlayingNow())
            if (!playing.event.starts_with("Ambience_")) heard.push_back(playing.event);
        const auto tune = heard.size() == 1 && heard[0].starts_with("Music_") ? heard[0] : "";
        if (tune != _tune) {
            if (_stretch.size() >= Mixer::Rate) _music[_tune].Add(_stretch);
            _stretch.clear();
            _tune = tune;
        }
        if (!tune.empty()) _stretch.insert(_stretch.end(), block.begin(), block.end());
    }

    Player& _player;
    const double _seconds;
    SoundEngine& _sounds = SoundEngine::Get();
    SoundDevice* _device;
    std::ofstream _wave{"build/sound.wav", std::ios::binary};
    fmt::ostream _events = fmt::output_file("build/sound.txt");
    std::map<std::string, LoudnessMeter> _music; // by event
    std::string _tune;                           // the one that plays alone
    std::vector<vec2> _stretch;
    double _recorded = 0;
    float _highest = 0;
    int _clipped = 0, _repeated = 0;
    std::size_t _mostBytes = 0;
};

} // namespace

/// The tutorial, the hub and the first battles, by taps.
SCENARIO(TenMinutesOfSound) {
    TutorialTest game;
    SoundRecorder recorder(game, 600);
    try {
        CampaignPlayer player(game, 1);
        for (const auto& island : GetService<IIslandService>().GetCampaignIslands()) player.WinIsland(*island);
    } catch (const SoundRecorder::Ended&) {
    }
    recorder.Report(state);
}

/// From the last victory until its stars have been counted.
SCENARIO(SoundOfTheEnding) {
    DungeonUiTest game;
    WinLastBattle(game);
    SoundRecorder recorder(game, 45);
    try {
        HandPlayer{game}.LeaveEndScreens();
        game.WaitFor("Ending", 20); // fails after a defeat
        game.Wait(60);
    } catch (const SoundRecorder::Ended&) {
    }
    recorder.Report(state);
}

} // namespace Korvane::Client
