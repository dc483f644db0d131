#pragma once
#include "model/resources/Loot.h"

namespace Korvane::Client {
class IResourceFacade;

class IDungeonRewardsView {
public:
    virtual ~IDungeonRewardsView() = default;
    virtual void AddItem(const std::string& iconPath) = 0;
};

class DungeonRewardsPresenter {
public:
    explicit DungeonRewardsPresenter(IResourceFacade& resourceFacade) : _resourceFacade(resourceFacade) {}
    /// Adds one icon for each resource, at the place of its first item.
    void Set(IDungeonRewardsView& view, const std::vector<Model::LootTableItem>& lootTableItems) const;

private:
    IResourceFacade& _resourceFacade;
};

} // namespace Korvane::Client
