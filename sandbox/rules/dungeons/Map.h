#pragma once
#include "sandbox/GameData.h"
#include "sandbox/Player.h"

namespace Korvane::Sandbox {

bool MeetsRequirement(const Player& player, const std::optional<UnlockRequirement>& requirement);
/// Throws a RequestError when the node is locked.
void VerifyPlayable(const Player& player, const MapNode& node);

/// Marks a node as completed. Returns the number of newly earned stars.
int CompleteNode(Player& player, const std::string& nodeId, int rating);

/// Throws a RequestError when the node can't be played so many times more today.
void VerifyPlaysLeft(const Player& player, const MapNode& node, int times);
void CountPlays(Player& player, const MapNode& node, int times);

std::vector<MapNodeResolved> GetFinishedNodes(const Player& player);
int GetPlays(const Player& player, const std::string& nodeId);
OrderedMap<std::string, int> GetAllPlays(const Player& player);
int GetResets(const Player& player, const std::string& nodeId);
OrderedMap<std::string, int> GetAllResets(const Player& player);
/// Pays to reset the node's daily play count. Returns the new balance of the currency.
std::shared_ptr<PlayerResource> ResetPlays(Player& player, const std::string& nodeId);

std::vector<std::shared_ptr<PlayerResource>> UnlockGate(Player& player, const Guid& gateId);
LootResults LootChest(Player& player, const Guid& chestId);

} // namespace Korvane::Sandbox
