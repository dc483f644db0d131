#pragma once
#include "engine/scene/SceneObject.h"
#include "model/resources/Loot.h"

namespace Korvane::Client {
using namespace Engine;
class DungeonRewardItemFactory;
class IResourceFacade;

/// The icons of what a dungeon may bring.
class DungeonRewardsView : public Component {
public:
    void Construct(IResourceFacade& resourceFacade, DungeonRewardItemFactory& itemFactory);
    /// Appends one icon for each resource, at the place of its first item.
    void Set(const std::vector<Model::LootTableItem>& lootTableItems) const;
    BOOST_DESCRIBE_CLASS(DungeonRewardsView, (Component), (), (), (_container))

private:
    Ref<SceneObject> _container;
    IResourceFacade* _resourceFacade = nullptr;
    const DungeonRewardItemFactory* _itemFactory = nullptr;
};

} // namespace Korvane::Client
