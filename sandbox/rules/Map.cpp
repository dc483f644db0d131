#include "sandbox/rules/Map.h"
#include "common/tasks/Clock.h"
#include "model/map/Unlocking.h"
#include "sandbox/rules/Balances.h"
#include "sandbox/rules/Days.h"
#include "sandbox/rules/Find.h"
#include "sandbox/rules/Loot.h"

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

/// The game's own rules on what is open, over one player.
struct Unlocking {
    explicit Unlocking(const Player& player) : finished(player) {}
    const FinishedNodes finished;
    const UnlockCalculator calculator{};
    const UnlockRequirementsDispatcher requirements{finished, calculator};
};
} // namespace

bool IsOpen(const Player& player, const std::optional<UnlockRequirement>& requirement) {
    return Unlocking(player).requirements.Verify(requirement, player.Profile.Id).empty();
}

void VerifyPlayable(const Player& player, const MapNode& node) {
    const Unlocking unlocking(player);
    const auto& data = *player.Data;
    const NodePlayableVerifier verifier(unlocking.finished, data.MapNodes, data.Islands, unlocking.requirements);
    if (!verifier.IsNodePlayable(node.Id, player.Profile.Id)) throw Forbidden("This place is still locked.");
}

int Finish(Player& player, const std::string& nodeId, int rating) {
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

// ---- plays of a day, which ends with that in UTC ------------------------------------------------------------------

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

void CountPlays(Player& player, const MapNode& node, int times) { ChangeDay(player, Today()).Plays[node.Id] += times; }

std::shared_ptr<PlayerResource> ResetPlays(Player& player, const std::string& nodeId) {
    const auto node = Find(player.Data->MapNodes, nodeId, "Node");
    if (!node->DailyLimit) throw NotFound("Daily limit", nodeId);
    auto& today = ChangeDay(player, Today());
    Pay(player, player.Data->Configs.Get<ResetDailyLimitConfig>()->Costs, today.Resets[nodeId]++);
    today.Plays[nodeId] = 0;
    return GetMoved(player).front();
}

// ---- gates and chests ---------------------------------------------------------------------------------------------

/// A node of that type which the player can open now.
static std::string GetClosed(const Player& player, const Guid& id, MapNodeType type, const char* kind) {
    for (const auto& node : player.Data->MapNodes.GetAll())
        if (node->Type == type && AsGuid(node->Id) == id) {
            VerifyPlayable(player, *node);
            if (player.Nodes.contains(node->Id)) throw Forbidden("This place is still locked.");
            return node->Id;
        }
    throw NotFound(kind, id.ToString());
}

std::vector<std::shared_ptr<PlayerResource>> UnlockGate(Player& player, const Guid& gateId) {
    Finish(player, GetClosed(player, gateId, MapNodeType::Gate, "Gate"), 0);
    return {};
}

LootResults LootChest(Player& player, const Guid& chestId) {
    const auto nodeId = GetClosed(player, chestId, MapNodeType::Chest, "Chest");
    Finish(player, nodeId, 0);
    return GrantLoot(player, {}, "loot_" + nodeId);
}

} // namespace Korvane::Sandbox
