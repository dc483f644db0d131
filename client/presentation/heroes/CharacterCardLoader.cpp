#include "client/presentation/heroes/CharacterCardLoader.h"
#include "client/foundation/bundles/IAssetBundleService.h"
#include "client/foundation/log/ILog.h"
#include "client/presentation/heroes/BundleNames.h"
#include <fmt/format.h>

namespace Korvane::Client {

static constexpr const char* CardAssetId = "Cards";

static std::shared_ptr<const CardPoseIcons> FindPose(const CardIconsCollection* collection, const std::string& bundle,
                                                     int id) {
    if (collection && id >= 1 && id <= std::ssize(collection->Cards)) return collection->Cards[id - 1];
    Log::Instance().Error(collection ? fmt::format("No card icons found for {0} ability", id)
                                     : "Not found poses for in the bundle " + bundle);
    return nullptr;
}

std::shared_ptr<const CardPoseIcons> CharacterCardLoader::Load(const std::string& assetBundleId, int id) const {
    const auto bundle = PictureBundleOf(assetBundleId);
    const auto cards = _assetBundleService.GetAssetFromBundle<const CardIconsCollection>(bundle, CardAssetId, false);
    return FindPose(cards.get(), bundle, id);
}

Task<std::shared_ptr<const CardPoseIcons>> CharacterCardLoader::LoadAsync(std::string assetBundleId, int id) const {
    const auto bundle = PictureBundleOf(assetBundleId);
    const auto cards =
        co_await _assetBundleService.GetAssetFromBundleAsync<const CardIconsCollection>(bundle, CardAssetId, false);
    co_return FindPose(cards.get(), bundle, id);
}

} // namespace Korvane::Client
