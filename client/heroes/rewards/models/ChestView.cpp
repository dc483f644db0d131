#include "client/heroes/rewards/models/ChestView.h"
#include <boost/algorithm/string/case_conv.hpp>

namespace Korvane::Client {

void ChestView::PlayAnimation(std::shared_ptr<const Timeline> timeline, TimelinePlayer::Wrap wrapMode) {
    _chestDirector->wrap = wrapMode;
    _chestDirector->Play(std::move(timeline));
}

Routine ChestView::OpenChest(Callback done) {
    _chestDirector->Apply(*_spawnChestAnimation, _spawnChestAnimation->length); // it may still be falling
    PlayAnimation(_openChestAnimation, TimelinePlayer::Wrap::None);
    co_await Seconds{_openChestCallbackDelay + _spawnChestAnimation->length};
    done();
}

std::string ChestViewLoader::ValidateAssetBundleId(const std::string& assetBundleId) const {
    return "id_" + boost::to_lower_copy(assetBundleId) + "_chest";
}

} // namespace Korvane::Client
