#pragma once
#include "common/container/Services.h"
#include <string>

namespace Korvane::Client {
class IAudioPathProvider;

class IAudioLoader {
public:
    virtual ~IAudioLoader() = default;
    /// Tells the sound engine in which folder the bank lies.
    virtual void AddBasePath(const std::string& fileName) = 0;
    virtual void Load(const std::string& fileName) = 0;
};

/// Starts the audio with the default bank, and loads further banks through the path provider.
class AudioLoader : public IAudioLoader, public Common::IInitializable {
public:
    explicit AudioLoader(IAudioPathProvider& audioPathProvider) : _audioPathProvider(audioPathProvider) {}
    void Initialize() override;
    void AddBasePath(const std::string& fileName) override;
    void Load(const std::string& fileName) override;

private:
    IAudioPathProvider& _audioPathProvider;
};

} // namespace Korvane::Client
