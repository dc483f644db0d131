#pragma once
#include "sandbox/GameData.h"
#include "sandbox/Player.h"

namespace Korvane::Sandbox {

bool IsOpen(const Player& player, const std::optional<UnlockRequirement>& requirement);
/// Throws a Refusal when the player has not come that far.
void VerifyPlayable(const Player& player, const MapNode& node);

/// Notes that a node is finished. Returns how many stars are new.
int Finish(Player& player, const std::string& nodeId, int rating);

/// Throws a Refusal when the node can't be played so many times more today.
void VerifyPlaysLeft(const Player& player, const MapNode& node, int times);
void CountPlays(Player& player, const MapNode& node, int times);

std::vector<MapNodeResolved> GetFinishedNodes(const Player& player);
int GetPlays(const Player& player, const std::string& nodeId);
OrderedMap<std::string, int> GetAllPlays(const Player& player);
int GetResets(const Player& player, const std::string& nodeId);
OrderedMap<std::string, int> GetAllResets(const Player& player);
/// Buys today's plays anew. Returns the balance that has paid for them.
std::shared_ptr<PlayerResource> ResetPlays(Player& player, const std::string& nodeId);

std::vector<std::shared_ptr<PlayerResource>> UnlockGate(Player& player, const Guid& gateId);
LootResults LootChest(Player& player, const Guid& chestId);

} // namespace Korvane::Sandbox
