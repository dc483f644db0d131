/*
 * Loads a gacha view by its assets id and, if the request is still the latest when the load ends,
 * remembers the view and puts it into the studio.
 */
#include "client/presentation/studio/presenters/PhotoStudioGachaViewPresenter.h"
#include "client/presentation/rewards/GachaView.h"

namespace Korvane::Client {

void PhotoStudioGachaViewPresenter::Initialize(PhotoStudioType studioType) {
    _gachaViewLoader = std::make_shared<GachaViewLoader>();
    TakeStudio(studioType);
}

Task<> PhotoStudioGachaViewPresenter::SetAsync(const std::string& assetsId) {
    // Throws straight to the caller, before a load starts, since this method is no coroutine.
    VerifyInitialized();
    return ShowWhenLoaded(_gachaViewLoader->LoadAsync(assetsId), [this](Client::GachaView& view) {
        _gachaView = view;
        View().Set(view);
    });
}

} // namespace Korvane::Client
