/*
 * Plays a tome's opening, held at its end, or its idle loop. Both use one director, so each sets
 * the wrap mode before it plays.
 */
#include "client/presentation/rewards/GachaView.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include <boost/algorithm/string/case_conv.hpp>

namespace Korvane::Client {

Routine GachaView::PlayOpenGachaAnimation(Callback done) {
    AudioWrapper::Instance().PostEvent("ui_gacha_buildup");
    _gachaDirector->wrap = TimelinePlayer::Wrap::Hold;
    _gachaDirector->Play(_openGachaAnimation);
    // Asked for after `Play`, so that the wait fits the opening timeline.
    co_await Seconds{_gachaDirector->duration()};
    done();
}

void GachaView::PlayIdleGachaAnimation() const {
    _gachaDirector->wrap = TimelinePlayer::Wrap::Loop;
    _gachaDirector->Play(_idleGachaAnimation);
}

std::string GachaViewLoader::ValidateAssetBundleId(const std::string& assetBundleId) const {
    // An id "Tome" would become "id_tome_gacha".
    return "id_" + boost::to_lower_copy(assetBundleId) + "_gacha";
}

} // namespace Korvane::Client
