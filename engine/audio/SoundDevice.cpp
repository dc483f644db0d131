#include "engine/audio/SoundDevice.h"
#include "common/errors/Finally.h"
#include <SDL2/SDL_mixer.h>
#include <algorithm>
#include <cstdio>
#include <fcntl.h>
#include <unistd.h>

namespace Engine {

/// Runs `f` while standard error is discarded: sound drivers write there for every device that they fail to find.
static int WithoutStandardError(const std::function<int()>& f) {
    std::fflush(stderr);
    const int original = dup(STDERR_FILENO), discard = open("/dev/null", O_WRONLY);
    if (original >= 0) dup2(discard, STDERR_FILENO);
    const Finally restore([=] {
        std::fflush(stderr);
        dup2(original, STDERR_FILENO);
        close(original);
        close(discard);
    });
    return f();
}

std::unique_ptr<SoundDevice> SoundDevice::Open() {
    constexpr int Rate = 44100, OutputChannels = 2, Buffer = 1024;
    if (WithoutStandardError(
            [] { return Mix_OpenAudioDevice(Rate, AUDIO_S16SYS, OutputChannels, Buffer, nullptr, 0); })) {
        std::fputs("There is no sound device, so the game runs silent.\n", stderr);
        return nullptr;
    }
    std::unique_ptr<SoundDevice> device(new SoundDevice(Rate));
    Mix_AllocateChannels(int(device->_channels.size()));
    return device;
}

SoundDevice::~SoundDevice() {
    Mix_HaltChannel(-1);
    for (const auto& [sound, rendered] : _rendered) Mix_FreeChunk(rendered.chunk);
    Mix_CloseAudio();
}

bool SoundDevice::Prepare(const std::shared_ptr<const Sound>& sound) {
    if (const auto known = _rendered.find(sound); known != _rendered.end()) return known->second.task.done();
    const auto samples = std::make_shared<std::vector<std::int16_t>>();
    _rendered.emplace(sound, Rendered{samples, RunOnWorker([=, rate = _rate] { *samples = sound->Render(rate); })});
    return false;
}

std::optional<int> SoundDevice::Play(const std::shared_ptr<const Sound>& sound) {
    auto& [samples, task, chunk] = _rendered.at(sound);
    if (!chunk) chunk = Mix_QuickLoad_RAW(reinterpret_cast<Uint8*>(samples->data()), Uint32(samples->size() * 2));
    for (int channel = 0; channel < int(_channels.size()); ++channel)
        if (!_channels[channel] && !Mix_Playing(channel)) {
            _channels[channel] = sound;
            Mix_PlayChannel(channel, chunk, sound->loops ? -1 : 0);
            return channel;
        }
    return {};
}

void SoundDevice::SetChannel(int channel, float volume, float pan, bool paused) {
    Mix_Volume(channel, int(volume * MIX_MAX_VOLUME));
    Mix_SetPanning(channel, Uint8(255 * std::min(1.f, 1 - pan)), Uint8(255 * std::min(1.f, 1 + pan)));
    paused ? Mix_Pause(channel) : Mix_Resume(channel);
}

void SoundDevice::Release(int channel, bool halt) {
    const auto sound = std::exchange(_channels[channel], nullptr);
    if (halt) Mix_HaltChannel(channel);
    if (!sound->loops || std::ranges::find(_channels, sound) != _channels.end()) return;
    Mix_FreeChunk(_rendered.at(sound).chunk);
    _rendered.erase(sound);
}

} // namespace Engine
