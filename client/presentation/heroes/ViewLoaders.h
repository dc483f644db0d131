#pragma once
#include "client/foundation/assets/ResourceLoader.h"
#include "client/presentation/fighters/CharacterView.h"
#include "client/presentation/heroes/AssetBundleAssetLoader.h"

namespace Korvane::Client {

struct CharacterViewLoaderSettings : Asset {
    std::string ShaderToReplaceWithHdr, HdrShader; // by name
    BOOST_DESCRIBE_CLASS(CharacterViewLoaderSettings, (Asset), (ShaderToReplaceWithHdr, HdrShader), (), ())
};

struct CharacterViewLoaderSettingsLoader : ResourceLoader<CharacterViewLoaderSettings> {
    CharacterViewLoaderSettingsLoader() : ResourceLoader("Settings/CharacterViewLoaderSettings") {}
};

/// Loads the initialized view of a hero or an enemy, by `Character::AssetId`.
class CharacterViewLoader : public AssetBundleAssetLoader<CharacterView> {
public:
    CharacterViewLoader();
    /// The reference count of the character's view bundle; 0 until it has been loaded.
    int GetReferenceCountId(const std::string& assetBundleId) const;

protected:
    std::string ValidateAssetBundleId(const std::string& assetBundleId) const override;
    void InitializeInstance(CharacterView& instance) const override { instance.Initialize(); }
};

/// Loads a view for a camera that renders in high dynamic range.
class HdrCharacterViewLoader : public CharacterViewLoader {
public:
    explicit HdrCharacterViewLoader(CharacterViewLoaderSettings settings) : _settings(std::move(settings)) {}

private:
    void InitializeInstance(CharacterView& instance) const override;
    const CharacterViewLoaderSettings _settings;
};

/// Loads the view of a character who stands behind a counter.
class MerchantViewLoader : public CharacterViewLoader {
    std::string ValidateAssetBundleId(const std::string& assetBundleId) const override;
};

} // namespace Korvane::Client
