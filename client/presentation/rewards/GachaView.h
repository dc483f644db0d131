#pragma once
#include "client/presentation/heroes/AssetBundleAssetLoader.h"
#include "client/presentation/rewards/RewardModelView.h"
#include "engine/animation/timeline/TimelinePlayer.h"
#include "engine/scene/Callback.h"

namespace Korvane::Client {

/// The tome of a gacha.
class GachaView : public RewardModelView {
public:
    TimelinePlayer& GachaDirector() const { return *_gachaDirector; }
    const std::shared_ptr<const Timeline>& OpenGachaAnimation() const { return _openGachaAnimation; }
    /// Calls `done` at the end of the timeline; the tome stays open.
    Routine PlayOpenGachaAnimation(Callback done = {});
    void PlayIdleGachaAnimation() const;

    BOOST_DESCRIBE_CLASS(GachaView, (RewardModelView), (), (),
                         (_gachaDirector, _openGachaAnimation, _idleGachaAnimation))

private:
    Ref<TimelinePlayer> _gachaDirector;
    std::shared_ptr<const Timeline> _openGachaAnimation, _idleGachaAnimation;
};

/// Loads a tome by its gacha's asset id.
class GachaViewLoader : public AssetBundleAssetLoader<GachaView> {
public:
    GachaViewLoader() : AssetBundleAssetLoader("GachaTome") {}

private:
    std::string ValidateAssetBundleId(const std::string& assetBundleId) const override;
};

} // namespace Korvane::Client
