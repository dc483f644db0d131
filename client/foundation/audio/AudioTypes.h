#pragma once
#include <cstdint>
#include <string>

namespace Engine {
enum class SoundResult;
}

namespace Korvane::Client {

enum class EventAction { Play, Pause, Stop };

/// Bit flags, with the values of the sound engine's.
enum class AudioCallBackTypes : std::uint32_t {
    None = 0,
    EndOfEvent = 0x1,
    EndOfDynamicSequenceItem = 0x2,
    Marker = 0x4,
    Duration = 0x8,
    SpeakerVolumeMatrix = 0x10,
    Starvation = 0x20,
    MusicPlaylistSelect = 0x40,
    MusicPlayStarted = 0x80,
    MusicSyncBeat = 0x100,
    MusicSyncBar = 0x200,
    MusicSyncEntry = 0x400,
    MusicSyncExit = 0x800,
    MusicSyncGrid = 0x1000,
    MusicSyncUserCue = 0x2000,
    MusicSyncPoint = 0x4000,
    MusicSyncAll = 0x7F00,
    MIDIEvent = 0x10000,
    CallbackBits = 0xFFFFF,
    EnableGetSourcePlayPosition = 0x100000,
    EnableGetMusicPlayPosition = 0x200000,
    EnableGetSourceStreamBuffering = 0x400000,
    Monitoring = 0x20000000,
    AudioInterruption = 0x22000000,
    AudioSourceChange = 0x23000000,
    Bank = 0x40000000,
};
constexpr AudioCallBackTypes operator|(AudioCallBackTypes a, AudioCallBackTypes b) {
    return AudioCallBackTypes(std::uint32_t(a) | std::uint32_t(b));
}

struct OnBankLoadedEventArgs {
    std::string SoundBankName; // without the extension
    Engine::SoundResult Result;
};

} // namespace Korvane::Client
