#pragma once
#include "common/tasks/Task.h"
#include "engine/render/textures/Sprite.h"
#include <map>

/// Loaders of a character's pictures, by `Character::AssetId`. An empty id throws an ArgumentException; a missing
/// picture is null unless stated otherwise.
namespace Korvane::Client {
using namespace Engine;
class IAssetBundleService;

/// Loads a character's bust, a square picture.
class ICharacterIconLoader : public Service {
public:
    virtual ~ICharacterIconLoader() = default;
    virtual Task<std::shared_ptr<const Sprite>> LoadAsync(std::string assetBundleId) = 0;
};

class CharacterIconLoader : public ICharacterIconLoader {
public:
    explicit CharacterIconLoader(IAssetBundleService& assetBundleService) : _assetBundleService(assetBundleService) {}
    Task<std::shared_ptr<const Sprite>> LoadAsync(std::string assetBundleId) override;

private:
    IAssetBundleService& _assetBundleService;
};

/// Asks for each id only once, also if its icon is missing.
class CachedCharacterIconLoader : public ICharacterIconLoader {
public:
    explicit CachedCharacterIconLoader(IAssetBundleService& assetBundleService) : _loader(assetBundleService) {}
    Task<std::shared_ptr<const Sprite>> LoadAsync(std::string assetBundleId) override;

private:
    CharacterIconLoader _loader;
    std::map<std::string, std::shared_ptr<const Sprite>> _cache;
};

/// Loads a character's head, a square picture.
class CharacterAvatarIconLoader {
public:
    explicit CharacterAvatarIconLoader(IAssetBundleService& assetBundleService)
        : _assetBundleService(assetBundleService) {}
    std::shared_ptr<const Sprite> Load(const std::string& assetBundleId) const;
    Task<std::shared_ptr<const Sprite>> LoadAsync(const std::string& assetBundleId) const;

private:
    IAssetBundleService& _assetBundleService;
};

/// Loads the square picture of a whole hero that announces a landing.
class LandingAbilityTextureLoader {
public:
    LandingAbilityTextureLoader();
    /// A missing picture is a magenta pixel.
    std::shared_ptr<const Texture> LoadPortraitTexture(const std::string& characterBundleId) const;

private:
    IAssetBundleService& _assetBundleService;
    const std::shared_ptr<Texture> _erroneousSprite;
};

class IStatusEffectsIconLoader {
public:
    virtual ~IStatusEffectsIconLoader() = default;
    /// By the effect's asset id, such as "Stun".
    virtual std::shared_ptr<const Sprite> Load(const std::string& statusEffectId) const = 0;
};

class StatusEffectsIconLoader : public IStatusEffectsIconLoader {
public:
    std::shared_ptr<const Sprite> Load(const std::string& statusEffectId) const override;
};

} // namespace Korvane::Client
