/*
 * Puts a copy of a banner template, from an asset bundle or the fallback, under this object and
 * refits it in each late update, so that it follows changes of the rectangle.
 */
#include "client/main/events/EventBannerView.h"
#include "client/foundation/bundles/IAssetBundleService.h"
#include <boost/algorithm/string/case_conv.hpp>

namespace Korvane::Client {

void EventBannerView::Show(const std::string& assetsId, const std::string& assetName) {
    Template<SceneObject> original;
    if (!assetsId.empty())
        original =
            _assetBundleService->GetAssetFromBundle<SceneObject>(boost::to_lower_copy(assetsId), assetName, true);
    if (_banner) _banner->Destroy();
    _banner = Engine::Copy(original ? *original : *_fallback, object());
    Fit();
}

void EventBannerView::Fit() {
    const vec2 size = object().rect().size;
    if (!_banner || size.y <= 0) return;
    // The height sets the scale and the width makes up for it: a 1000 by 200 rectangle and a
    // banner 400 high give scale 0.5 and width 2000. The banner's own height is left alone, so
    // repeated fits don't add up.
    const float scale = size.y / _banner->size.y;
    _banner->scale = vec3(scale);
    _banner->size.x = size.x / scale;
}

} // namespace Korvane::Client
