#pragma once
#include "sandbox/Player.h"

namespace Korvane::Model {
struct CostTable;
}

namespace Korvane::Sandbox {

/// The balance as it is now, also of a resource that never moved. Throws a Refusal for an unknown resource.
std::shared_ptr<PlayerResource> GetBalance(const Player& player, const std::string& resourceId);
/// One for every resource of the game.
std::vector<std::shared_ptr<PlayerResource>> GetBalances(const Player& player);
/// The new balances of all that the present request has moved.
std::vector<std::shared_ptr<PlayerResource>> GetMoved(const Player& player);

void SetBalance(Player& player, const std::string& resourceId, std::int64_t amount);
void Grant(Player& player, const std::string& resourceId, std::int64_t amount);
/// Throws a Refusal when the player has less.
void VerifyBalance(const Player& player, const std::string& resourceId, std::int64_t amount);
void Pay(Player& player, const std::string& resourceId, std::int64_t amount);
/// Pays for one more purchase after those of today. Throws a Refusal when there are no more.
void Pay(Player& player, const CostTable& costs, int purchases);
/// Takes what is there, up to the amount.
void Take(Player& player, const std::string& resourceId, std::int64_t amount);

} // namespace Korvane::Sandbox
