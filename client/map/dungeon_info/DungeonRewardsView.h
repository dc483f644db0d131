#pragma once
#include "client/map/dungeon_info/DungeonRewardsPresenter.h"
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;
class DungeonRewardItemFactory;

/// The icons of what a dungeon may bring.
class DungeonRewardsView : public Component, private IDungeonRewardsView {
public:
    void Construct(std::shared_ptr<DungeonRewardsPresenter> presenter, DungeonRewardItemFactory& itemFactory);
    /// Earlier icons stay.
    void Set(const std::vector<Model::LootTableItem>& lootTableItems) { _presenter->Set(*this, lootTableItems); }
    BOOST_DESCRIBE_CLASS(DungeonRewardsView, (Component), (), (), (_container))

private:
    void AddItem(const std::string& iconPath) override;

    Ref<SceneObject> _container;
    std::shared_ptr<DungeonRewardsPresenter> _presenter;
    const DungeonRewardItemFactory* _itemFactory = nullptr;
};

} // namespace Korvane::Client
