#pragma once
#include "client/presentation/studio/presenters/PhotoStudioPresenterBase.h"

namespace Korvane::Client {

class GachaView;
class GachaViewLoader;

/// Shows the tome of a gacha in a studio.
class PhotoStudioGachaViewPresenter : public PhotoStudioPresenterBase {
public:
    /// Absent until a tome is shown, and again once the studio is returned.
    const Ref<Client::GachaView>& GachaView() const { return _gachaView; }

    void Initialize(PhotoStudioType studioType);
    Task<> SetAsync(const std::string& assetsId);

    BOOST_DESCRIBE_CLASS(PhotoStudioGachaViewPresenter, (PhotoStudioPresenterBase), (), (), ())

private:
    Ref<Client::GachaView> _gachaView;
    std::shared_ptr<GachaViewLoader> _gachaViewLoader;
};

} // namespace Korvane::Client
