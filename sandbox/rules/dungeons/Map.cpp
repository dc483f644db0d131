#include "sandbox/rules/dungeons/Map.h"
#include "common/tasks/Clock.h"
#include "model/map/Unlocking.h"
#include "sandbox/rules/Find.h"
#include "sandbox/rules/economy/Balances.h"
#include "sandbox/rules/economy/Loot.h"
#include "sandbox/rules/player/Counters.h"

namespace Korvane::Sandbox {

namespace {
struct FinishedNodes : IResolvedNodes {
    explicit FinishedNodes(const Player& player) : player(player) {}
    std::vector<std::shared_ptr<MapNodeResolved>> GetByCriteria(const MapNodeCriteria& criteria) const override {
        std::vector<std::shared_ptr<MapNodeResolved>> found;
        for (const auto& id : criteria.MapNodeIds)
            if (const auto* node = player.Nodes.Get(id)) found.push_back(std::make_shared<MapNodeResolved>(*node));
        return found;
    }
    const Player& player;
};

/// The model's unlock rules, applied to one player.
struct UnlockRules {
    explicit UnlockRules(const Player& player) : finished(player) {}
    const FinishedNodes finished;
    const UnlockCalculator calculator{};
    const UnlockRequirementsDispatcher requirements{finished, calculator};
};
} // namespace

bool MeetsRequirement(const Player& player, const std::optional<UnlockRequirement>& requirement) {
    return UnlockRules(player).requirements.Verify(requirement, player.Profile.Id).empty();
}

void VerifyPlayable(const Player& player, const MapNode& node) {
    const UnlockRules rules(player);
    const auto& data = *player.Data;
    const NodePlayableVerifier verifier(rules.finished, data.MapNodes, data.Islands, rules.requirements);
    if (!verifier.IsNodePlayable(node.Id, player.Profile.Id)) throw Forbidden("This place is still locked.");
}

int CompleteNode(Player& player, const std::string& nodeId, int rating) {
    auto& node = player.Nodes[nodeId];
    if (node.Id.IsEmpty()) {
        node.Id = Guid::New();
        node.CreatedAt = DateTimeProvider::UtcNow();
        node.PlayerId = player.Profile.Id;
        node.MapNodeId = nodeId;
    }
    const int before = std::exchange(node.Rating, std::max(node.Rating, rating));
    return node.Rating - before;
}

std::vector<MapNodeResolved> GetFinishedNodes(const Player& player) {
    std::vector<MapNodeResolved> nodes;
    for (const auto& [id, node] : player.Nodes) nodes.push_back(node);
    return nodes;
}

// ---- daily play limits, by UTC date -------------------------------------------------------------------------------

static DateTime Today() { return DateTimeProvider::UtcNow().Date(); }

static int CountOf(const Player& player, const std::string& nodeId, const OrderedMap<std::string, int>& counts) {
    Find(player.Data->MapNodes, nodeId, "Node");
    const auto* count = counts.Get(nodeId);
    return count ? *count : 0;
}

OrderedMap<std::string, int> GetAllPlays(const Player& player) { return GetDay(player, Today()).Plays; }
int GetPlays(const Player& player, const std::string& nodeId) { return CountOf(player, nodeId, GetAllPlays(player)); }

OrderedMap<std::string, int> GetAllResets(const Player& player) { return GetDay(player, Today()).Resets; }
int GetResets(const Player& player, const std::string& nodeId) { return CountOf(player, nodeId, GetAllResets(player)); }

void VerifyPlaysLeft(const Player& player, const MapNode& node, int times) {
    if (node.DailyLimit && GetPlays(player, node.Id) + times > *node.DailyLimit)
        throw Forbidden("No plays left today.");
}

void CountPlays(Player& player, const MapNode& node, int times) {
    GetMutableDay(player, Today()).Plays[node.Id] += times;
}

std::shared_ptr<PlayerResource> ResetPlays(Player& player, const std::string& nodeId) {
    const auto node = Find(player.Data->MapNodes, nodeId, "Node");
    if (!node->DailyLimit) throw NotFound("Daily limit", nodeId);
    auto& today = GetMutableDay(player, Today());
    Pay(player, player.Data->Configs.Get<ResetDailyLimitConfig>()->Costs, today.Resets[nodeId]++);
    today.Plays[nodeId] = 0;
    return GetAffectedResources(player).front();
}

// ---- gates and chests ---------------------------------------------------------------------------------------------

/// The id of an unopened gate or chest that the player can open now.
static std::string GetUnopenedNodeId(const Player& player, const Guid& id, MapNodeType type, const char* kind) {
    for (const auto& node : player.Data->MapNodes.GetAll())
        if (node->Type == type && AsGuid(node->Id) == id) {
            VerifyPlayable(player, *node);
            if (player.Nodes.contains(node->Id)) throw Forbidden("This place is still locked.");
            return node->Id;
        }
    throw NotFound(kind, id.ToString());
}

std::vector<std::shared_ptr<PlayerResource>> UnlockGate(Player& player, const Guid& gateId) {
    CompleteNode(player, GetUnopenedNodeId(player, gateId, MapNodeType::Gate, "Gate"), 0);
    return {};
}

LootResults LootChest(Player& player, const Guid& chestId) {
    const auto nodeId = GetUnopenedNodeId(player, chestId, MapNodeType::Chest, "Chest");
    CompleteNode(player, nodeId, 0);
    return GrantLoot(player, {}, "loot_" + nodeId);
}

} // namespace Korvane::Sandbox
