#pragma once
#include <string>

namespace Korvane::Client {
class IAssetPathProvider;

/// Knows where sound banks lie. Their names have no extension.
class IAudioPathProvider {
public:
    virtual ~IAudioPathProvider() = default;
    /// Adds the bank's folder to the sound engine's search paths.
    virtual void AddBasePath(const std::string& fileName) = 0;
    virtual void Load(const std::string& audioName);
};

/// The banks of the packaged data.
class StreamingAssetAudioPathProvider : public IAudioPathProvider {
public:
    void AddBasePath(const std::string&) override;
};

/// The banks among the project's resources, where a sound designer tries new ones. Not used by the app.
class EditorAudioPathProvider : public IAudioPathProvider {
public:
    void AddBasePath(const std::string&) override;
};

/// Downloaded banks. Adds nothing for a bank that has no path. Not used by the app.
class VantorAudioPathProvider : public IAudioPathProvider {
public:
    explicit VantorAudioPathProvider(const IAssetPathProvider& assetPathProvider)
        : _assetPathProvider(assetPathProvider) {}
    void AddBasePath(const std::string& fileName) override;

private:
    const IAssetPathProvider& _assetPathProvider;
};

} // namespace Korvane::Client
