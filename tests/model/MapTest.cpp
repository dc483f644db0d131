#include "model/map/Unlocking.h"
#include "tests/model/GameData.h"
#include <gtest/gtest.h>

using namespace Korvane::Model;

namespace {

/// One player's finished nodes.
struct FinishedNodes : IResolvedNodes {
    std::vector<std::shared_ptr<MapNodeResolved>> nodes;
    void Add(const char* id) { nodes.push_back(std::make_shared<MapNodeResolved>()), nodes.back()->MapNodeId = id; }

    std::vector<std::shared_ptr<MapNodeResolved>> GetByCriteria(const MapNodeCriteria& criteria) const override {
        auto found = nodes;
        std::erase_if(found,
                      [&](const auto& node) { return !std::ranges::count(criteria.MapNodeIds, node->MapNodeId); });
        return found;
    }
};

const GameData<Island> Islands(R"([
    {"Id":"home","MapNodeIds":["h1","h2","h3"]},
    {"Id":"far","MapNodeIds":["f1"],"UnlockRequirement":{"DungeonPlayed":"h3"}},
    {"Id":"past","MapNodeIds":["p1"],"UnlockRequirement":{"DateTimeMustHavePassed":"2026-01-01","ActiveHours":1}}])");

} // namespace

TEST(NodePlayableVerifier, EntryNodesAndNeighboursOfFinishedNodesArePlayable) {
    const GameData<MapNode> mapNodes(R"([
        {"Id":"h1","IslandId":"home","AdjacentMapNodeIds":["h2"]},
        {"Id":"h2","IslandId":"home","AdjacentMapNodeIds":["h1","h3"]},
        {"Id":"h3","IslandId":"home","AdjacentMapNodeIds":["h2"]},
        {"Id":"f1","IslandId":"far"},{"Id":"p1","IslandId":"past"},{"Id":"lost","IslandId":"sunk"}])");
    const FrozenTime now("2026-05-01T00:00:00Z");
    FinishedNodes finished;
    const UnlockCalculator calculator;
    const UnlockRequirementsDispatcher requirements(finished, calculator);
    const NodePlayableVerifier verifier(finished, mapNodes, Islands, requirements);
    const auto playable = [&] {
        std::string ids;
        for (const auto* id : {"h1", "h2", "h3", "f1", "p1"})
            if (verifier.IsNodePlayable(id, Guid())) ids += std::string(id) + " ";
        return ids;
    };
    EXPECT_EQ(playable(), "h1 ");
    finished.Add("h1");
    EXPECT_EQ(playable(), "h1 h2 ");
    finished.Add("h3");
    EXPECT_EQ(playable(), "h1 h2 f1 ");
    EXPECT_THROW(verifier.IsNodePlayable("nowhere", Guid()), ItemNotFoundException);
    EXPECT_THROW(verifier.IsNodePlayable("lost", Guid()), ItemNotFoundException);
}

TEST(UnlockRequirementsDispatcher, ReportsUnmetRequirements) {
    const FrozenTime now("2026-05-01T00:00:00Z");
    FinishedNodes finished;
    const UnlockCalculator calculator;
    const UnlockRequirementsDispatcher requirements(finished, calculator);
    using Errors = std::vector<std::string>;
    EXPECT_EQ(requirements.Verify({}, Guid()), Errors());
    EXPECT_EQ(requirements.Verify(Islands.Get("past")->UnlockRequirement, Guid()), Errors{"Requirement has ended"});
    EXPECT_EQ(requirements.Verify(Islands.Get("far")->UnlockRequirement, Guid()),
              Errors{"Requirement has not started"});
}
