#pragma once
#include "client/heroes/assets/AssetBundleAssetLoader.h"
#include "client/heroes/rewards/models/RewardModelView.h"
#include "engine/animation/timeline/TimelinePlayer.h"
#include "engine/scene/Callback.h"

namespace Korvane::Client {

/// The chest of the rewards screen.
class ChestView : public RewardModelView {
public:
    void PlaySpawnChestAnimation() { PlayAnimation(_spawnChestAnimation, TimelinePlayer::Wrap::None); }
    /// Calls `done` after the callback delay plus the length of the spawn timeline, unless the routine is stopped.
    RoutineHandle PlayOpenChestAnimation(Callback done = {}) { return Start(OpenChest(std::move(done))); }
    void PlayAnimation(std::shared_ptr<const Timeline> timeline, TimelinePlayer::Wrap wrapMode);

    BOOST_DESCRIBE_CLASS(ChestView, (RewardModelView), (), (),
                         (_chestDirector, _openChestAnimation, _spawnChestAnimation, _openChestCallbackDelay))

private:
    Routine OpenChest(Callback done);

    Ref<TimelinePlayer> _chestDirector;
    std::shared_ptr<const Timeline> _openChestAnimation, _spawnChestAnimation;
    float _openChestCallbackDelay = 0; // in seconds
};

/// Loads a chest by an id such as "NormalChest".
class ChestViewLoader : public AssetBundleAssetLoader<ChestView> {
public:
    ChestViewLoader() : AssetBundleAssetLoader("Chest") {}

private:
    std::string ValidateAssetBundleId(const std::string& assetBundleId) const override;
};

} // namespace Korvane::Client
