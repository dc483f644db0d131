#pragma once
#include <memory>
#include <string>
#include <vector>

namespace Korvane::Client {
class DungeonService;
class IResourceFacade;
class MapNodeService;

/// How many battles of a node the player may fight now. The container gives out the composite of the other two.
class IDailyLimitCalculator {
public:
    virtual ~IDailyLimitCalculator() = default;
    virtual int Calculate(const std::string& dungeonNodeId) const = 0;
};

/// The plays left today.
class RemainingDailyLimitCalculator : public IDailyLimitCalculator {
public:
    static constexpr int DefaultDailyCount = 20; // for a node without a limit
    explicit RemainingDailyLimitCalculator(MapNodeService& mapNodeService) : _mapNodeService(mapNodeService) {}
    int Calculate(const std::string& dungeonNodeId) const override;

private:
    const MapNodeService& _mapNodeService;
};

/// The battles that the player can pay for; 0 for a free dungeon.
class AffordedDailyLimitCalculator : public IDailyLimitCalculator {
public:
    AffordedDailyLimitCalculator(DungeonService& dungeonService, IResourceFacade& resourceFacade)
        : _dungeonService(dungeonService), _resourceFacade(resourceFacade) {}
    int Calculate(const std::string& dungeonNodeId) const override;

private:
    const DungeonService& _dungeonService;
    IResourceFacade& _resourceFacade;
};

/// The minimum of its calculators.
class CompositeDailyLimitCalculator : public IDailyLimitCalculator {
public:
    explicit CompositeDailyLimitCalculator(std::vector<std::shared_ptr<IDailyLimitCalculator>> calculators);
    int Calculate(const std::string& dungeonNodeId) const override;

private:
    const std::vector<std::shared_ptr<IDailyLimitCalculator>> _calculators;
};

} // namespace Korvane::Client
