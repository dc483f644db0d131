#pragma once
#include "common/tasks/Task.h"
#include "engine/render/textures/Texture.h"

namespace Korvane::Client {
using namespace Engine;
class IAssetBundleService;

/// The layers of the picture on one card.
struct CardPoseIcons : Asset {
    std::shared_ptr<const Texture> Base;
    std::vector<std::shared_ptr<const Texture>> Colors; // in `CharacterColor` order, starting with red
    std::shared_ptr<const Texture> Lighting, Effect;
    BOOST_DESCRIBE_CLASS(CardPoseIcons, (Asset), (Base, Colors, Lighting, Effect), (), ())
};

/// A hero's card pictures, one for each active ability.
struct CardIconsCollection : Asset {
    std::vector<std::shared_ptr<const CardPoseIcons>> Cards;
    BOOST_DESCRIBE_CLASS(CardIconsCollection, (Asset), (Cards), (), ())
};

class ICharacterCardLoader : public Service {
public:
    virtual ~ICharacterCardLoader() = default;
    /// `id` counts the hero's active abilities from 1. A missing picture is logged as an error and returned as null.
    virtual std::shared_ptr<const CardPoseIcons> Load(const std::string& assetBundleId, int id) const = 0;
    virtual Task<std::shared_ptr<const CardPoseIcons>> LoadAsync(std::string assetBundleId, int id) const = 0;
};

class CharacterCardLoader : public ICharacterCardLoader {
public:
    explicit CharacterCardLoader(IAssetBundleService& assetBundleService) : _assetBundleService(assetBundleService) {}
    std::shared_ptr<const CardPoseIcons> Load(const std::string& assetBundleId, int id) const override;
    Task<std::shared_ptr<const CardPoseIcons>> LoadAsync(std::string assetBundleId, int id) const override;

private:
    IAssetBundleService& _assetBundleService;
};

} // namespace Korvane::Client
