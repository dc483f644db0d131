#include "engine/audio/SoundDevice.h"
#include "common/errors/Finally.h"
#include <SDL2/SDL.h>
#include <cstdio>
#include <fcntl.h>
#include <functional>
#include <unistd.h>
#include <utility>

namespace Engine {

/// Runs `f` while standard error is discarded: sound drivers write there for every device that they fail to find.
static unsigned WithoutStandardError(const std::function<unsigned()>& f) {
    std::fflush(stderr);
    const int original = dup(STDERR_FILENO), discard = open("/dev/null", O_WRONLY);
    if (original >= 0) dup2(discard, STDERR_FILENO);
    const Common::Finally restore([=] {
        std::fflush(stderr);
        dup2(original, STDERR_FILENO);
        close(original);
        close(discard);
    });
    return f();
}

/// Returns 0 if there is none.
static unsigned OpenOutput(Mixer& mixer) {
    const auto fill = [](void* mixer, Uint8* bytes, int size) {
        static_cast<Mixer*>(mixer)->Mix({reinterpret_cast<vec2*>(bytes), size / sizeof(vec2)});
    };
    const SDL_AudioSpec wanted{.freq = Mixer::Rate,
                               .format = AUDIO_F32SYS,
                               .channels = 2,
                               .samples = 1024,
                               .callback = fill,
                               .userdata = &mixer};
    return WithoutStandardError([&] { return SDL_OpenAudioDevice(nullptr, false, &wanted, nullptr, 0); });
}

std::unique_ptr<SoundDevice> SoundDevice::Open() {
    auto device = std::make_unique<SoundDevice>();
    const bool hasDriver = WithoutStandardError([] { return SDL_InitSubSystem(SDL_INIT_AUDIO) == 0; });
    if (hasDriver) device->_output = OpenOutput(device->mixer);
    if (device->_output == 0) {
        std::fputs("There is no sound device, so the game runs silent.\n", stderr);
        return nullptr;
    }
    SDL_PauseAudioDevice(device->_output, false);
    return device;
}

void SoundDevice::Recover() {
    const bool isLost = _output != 0 && SDL_GetAudioDeviceStatus(_output) == SDL_AUDIO_STOPPED;
    const unsigned output = isLost ? OpenOutput(mixer) : 0;
    if (output == 0) return; // a lost output goes on taking the sound, though nobody hears it
    SDL_CloseAudioDevice(std::exchange(_output, output));
    SDL_PauseAudioDevice(_output, false);
}

SoundDevice::~SoundDevice() {
    if (_output == 0) return;
    SDL_CloseAudioDevice(_output);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

} // namespace Engine
