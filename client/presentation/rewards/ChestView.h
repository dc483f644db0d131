#pragma once
#include "client/presentation/heroes/AssetBundleAssetLoader.h"
#include "client/presentation/rewards/RewardModelView.h"
#include "engine/animation/timeline/TimelinePlayer.h"
#include "engine/scene/Callback.h"

namespace Korvane::Client {
class ChestView;

/// Plays a chest's timelines.
class ChestPresenter {
public:
    explicit ChestPresenter(ChestView& view) : _view(view) {}

    void PlaySpawnChestAnimation() const;
    /// Calls `done` after `duration` seconds.
    Routine PlayOpenChestAnimation(Callback done, double duration) const;

private:
    ChestView& _view;
};

/// A gacha's furniture, which opens in place of the parcel.
struct ChestFurniture {
    Ref<SceneObject> Model;
    std::shared_ptr<const Timeline> SpawnAnimation, OpenAnimation;
};
BOOST_DESCRIBE_STRUCT(ChestFurniture, (), (Model, SpawnAnimation, OpenAnimation))

/// The chest of the rewards screen.
class ChestView : public RewardModelView {
public:
    const std::shared_ptr<const Timeline>& OpenChestAnimation() const { return _openChestAnimation; }
    const std::shared_ptr<const Timeline>& SpawnChestAnimation() const { return _spawnChestAnimation; }

    /// Replaces the parcel, unless there is no furniture for that gacha.
    void ShowFurniture(const std::string& gachaId);
    void PlaySpawnChestAnimation() const { _presenter.PlaySpawnChestAnimation(); }
    /// Calls `done` after the callback delay plus the length of the spawn timeline, unless the routine is stopped.
    RoutineHandle PlayOpenChestAnimation(Callback done = {});
    void PlayAnimation(std::shared_ptr<const Timeline> timeline, TimelinePlayer::Wrap wrapMode);

    BOOST_DESCRIBE_CLASS(ChestView, (RewardModelView), (), (),
                         (_chestDirector, _openChestAnimation, _spawnChestAnimation, _openChestCallbackDelay, _parcel,
                          _furniture))

private:
    const ChestPresenter _presenter{*this};
    Ref<TimelinePlayer> _chestDirector;
    std::shared_ptr<const Timeline> _openChestAnimation, _spawnChestAnimation;
    float _openChestCallbackDelay = 0; // in seconds
    Ref<SceneObject> _parcel;
    OrderedMap<std::string, ChestFurniture> _furniture; // by the gacha's id
};

/// Loads a chest by an id such as "NormalChest".
class ChestViewLoader : public AssetBundleAssetLoader<ChestView> {
public:
    ChestViewLoader() : AssetBundleAssetLoader("Chest") {}

private:
    std::string ValidateAssetBundleId(const std::string& assetBundleId) const override;
};

} // namespace Korvane::Client
