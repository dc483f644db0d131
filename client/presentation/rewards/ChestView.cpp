/*
 * Plays a chest's spawn and opening timelines on one director and reports the end of the opening
 * through a callback. The view holds the timelines; its presenter chooses one, plays it through
 * the view and supplies the wait. Furniture swaps the timelines, so it has to be shown before the
 * animation it should affect.
 */
#include "client/presentation/rewards/ChestView.h"
#include <boost/algorithm/string/case_conv.hpp>

namespace Korvane::Client {

static Routine CallAfter(double seconds, Callback done) {
    co_await Seconds{seconds};
    done();
}

void ChestPresenter::PlaySpawnChestAnimation() const {
    _view.PlayAnimation(_view.SpawnChestAnimation(), TimelinePlayer::Wrap::None);
}

Routine ChestPresenter::PlayOpenChestAnimation(Callback done, double duration) const {
    // This method is no coroutine itself: the timeline starts at the call, and just the wait is
    // left to the returned routine.
    _view.PlayAnimation(_view.OpenChestAnimation(), TimelinePlayer::Wrap::None);
    return CallAfter(duration, std::move(done));
}

void ChestView::ShowFurniture(const std::string& gachaId) {
    const auto* furniture = _furniture.Get(gachaId);
    if (!furniture) return;
    _parcel->SetActive(false);
    furniture->Model->SetActive(true);
    _spawnChestAnimation = furniture->SpawnAnimation;
    _openChestAnimation = furniture->OpenAnimation;
}

void ChestView::PlayAnimation(std::shared_ptr<const Timeline> timeline, TimelinePlayer::Wrap wrapMode) {
    _chestDirector->wrap = wrapMode;
    _chestDirector->Play(std::move(timeline));
}

RoutineHandle ChestView::PlayOpenChestAnimation(Callback done) {
    _chestDirector->Apply(*_spawnChestAnimation, _spawnChestAnimation->length); // it may still be falling
    // A delay of 0.5 and a spawn timeline of 2 seconds call `done` after 2.5 seconds.
    return Start(
        _presenter.PlayOpenChestAnimation(std::move(done), _openChestCallbackDelay + _spawnChestAnimation->length));
}

std::string ChestViewLoader::ValidateAssetBundleId(const std::string& assetBundleId) const {
    // "NormalChest" becomes "id_normalchest_chest".
    return "id_" + boost::to_lower_copy(assetBundleId) + "_chest";
}

} // namespace Korvane::Client
