#pragma once
#include "client/foundation/screens/UiBase.h"
#include "client/map/LandscapeView.h"
#include "client/map/daily_limit/DungeonDailyLimitView.h"
#include "client/map/dungeon_info/DungeonEnemyInfoView.h"
#include "client/map/dungeon_info/DungeonInfoPresenter.h"
#include "client/map/dungeon_info/DungeonRewardsView.h"
#include "client/widgets/resources/ResourceCostView.h"

namespace Korvane::Client {

/// `UiId::DungeonInfoDialog`, for the dungeon in `CurrentDungeonIdState`.
class DungeonInfoView : public UiBase, private IDungeonInfoView {
public:
    void Construct(std::shared_ptr<DungeonInfoPresenter> presenter) { _presenter = std::move(presenter); }
    BOOST_DESCRIBE_CLASS(DungeonInfoView, (UiBase), (), (),
                         (_closeButton, _dungeonRewardsView, _enemyInfo, _enemyInfoButton, _enemyInfoButtonIcon,
                          _dungeonDailyLimitView, _ratingIcons, _startButtonResourceCostView, _title, _landscape))

private:
    void InitializeInternal() override;
    void Destroyed() override { _presenter->Terminate(); }

    void SetTitle(const std::string& dungeonName) override { _title->text = dungeonName; }
    void SetIsland(const std::string& id) override { _landscape->Show(id); }
    void SetRating(int rating) override;
    void SetDungeonCost(const ResourceModel& resource, int costAmount) override;
    void SetBattleButtonEnabled(bool value) override { _startButtonResourceCostView->SetEnabled(value); }
    void SetRewards(const std::vector<LootTableItem>& rewards) override { _dungeonRewardsView->Set(rewards); }
    void SetDailyLimit(std::optional<int> value) override { _dungeonDailyLimitView->SetDailyLimit(value); }
    void SetEnemy(const std::string& assetId, CharacterColor color) override;
    void ShowEnemyInfo(bool value) override { _enemyInfo->Show(value); }

    Task<> ShowEnemyOnButton(std::string assetId);

    Ref<Button> _closeButton, _enemyInfoButton;
    Ref<RawImage> _enemyInfoButtonIcon;
    Ref<DungeonRewardsView> _dungeonRewardsView;
    Ref<DungeonEnemyInfoView> _enemyInfo;
    Ref<DungeonDailyLimitView> _dungeonDailyLimitView;
    std::vector<Ref<SceneObject>> _ratingIcons;
    Ref<ResourceCostView> _startButtonResourceCostView;
    Ref<Label> _title;
    Ref<LandscapeView> _landscape;
    std::shared_ptr<DungeonInfoPresenter> _presenter;
};

} // namespace Korvane::Client
