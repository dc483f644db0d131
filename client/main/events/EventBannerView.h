#pragma once
#include "engine/assets/Asset.h"
#include "engine/ui/Graphic.h"

namespace Korvane::Client {
using namespace Engine;
class IAssetBundleService;

/// Fills its rectangle with an event's banner. Banners are templates that may have any width.
class EventBannerView : public Component {
public:
    static constexpr const char *MainScreenBanner = "Main_Screen_Banner", *LevelSelectBanner = "Level_Select_Banner";

    void Construct(IAssetBundleService& assetBundleService) { _assetBundleService = &assetBundleService; }
    /// Shows the fallback when the id is empty or its bundle lacks the banner.
    void Show(const std::string& assetsId, const std::string& assetName);
    BOOST_DESCRIBE_CLASS(EventBannerView, (Component), (), (), (_fallback))

private:
    void LateUpdated() override { Fit(); }
    void Fit();

    IAssetBundleService* _assetBundleService = nullptr;
    Template<SceneObject> _fallback;
    Ref<SceneObject> _banner;
};

} // namespace Korvane::Client
