#pragma once
#include "sandbox/Player.h"

namespace Korvane::Model {
struct CostTable;
}

namespace Korvane::Sandbox {

/// The current balance, also of a resource that never changed. Throws a RequestError for an unknown resource.
std::shared_ptr<PlayerResource> GetBalance(const Player& player, const std::string& resourceId);
/// One for every resource of the game.
std::vector<std::shared_ptr<PlayerResource>> GetBalances(const Player& player);
/// The balances changed by the current request.
std::vector<std::shared_ptr<PlayerResource>> GetAffectedResources(const Player& player);

void SetBalance(Player& player, const std::string& resourceId, std::int64_t amount);
void Grant(Player& player, const std::string& resourceId, std::int64_t amount);
/// Throws a RequestError when the player has less.
void VerifyBalance(const Player& player, const std::string& resourceId, std::int64_t amount);
void Pay(Player& player, const std::string& resourceId, std::int64_t amount);
/// Pays for the next purchase, given today's count. Throws a RequestError at the daily limit.
void Pay(Player& player, const CostTable& costs, int purchases);
/// Deducts the amount, or the whole balance if that is less.
void PayUpTo(Player& player, const std::string& resourceId, std::int64_t amount);

} // namespace Korvane::Sandbox
