#pragma once
#include "common/tasks/Task.h"
#include "model/rewards/Gifts.h"

namespace Korvane::Gateway {
class ApiGatewayClient;
class ErrorHandlingHttpClient;
} // namespace Korvane::Gateway

namespace Korvane::Client {
using namespace Common;

class IPlayerProfileService;
class IResourceFacade;

enum class DailyGiftState {
    Default, // a later gift
    Collectable,
    Pending, // the next gift, waiting for its time
    Collected
};
DESCRIBE_ENUM(DailyGiftState, Default, Collectable, Pending, Collected)

struct DailyGiftStateResult {
    std::vector<DailyGiftState> States;     // one for each gift
    std::optional<DateTime> NextUnlockTime; // of the pending gift
};

/// A gift opens its delay after the claim of the one before it; the first one, its delay after midnight.
DailyGiftStateResult CalculateGiftStates(const std::vector<Model::DailyGift>& gifts,
                                         const OrderedMap<int, Model::GiftClaimedAt>& claims, DateTime localTime);

/// Reads the configured gifts on first use.
class DailyGiftsConfigHandler {
public:
    explicit DailyGiftsConfigHandler(const Gateway::ApiGatewayClient& gateway) : _gateway(gateway) {}
    const std::vector<Model::DailyGift>& DailyGifts();

private:
    const Gateway::ApiGatewayClient& _gateway;
    std::shared_ptr<const Model::DailyGiftsConfig> _dailyGiftsConfig;
};

/// The day's row of free gifts. All times are in the player's local time.
class IDailyGiftService : public Service {
public:
    virtual ~IDailyGiftService() = default;
    /// The coming midnight, when the row starts again.
    virtual DateTime NextDailyResetTime() const = 0;
    virtual const std::vector<Model::DailyGift>& GetGifts() = 0;
    /// Asks the gateway. Requests run one at a time and in order, so the states reflect every claim made before.
    /// Screens ask by themselves, so a failure is thrown but opens no connection dialog.
    virtual Task<DailyGiftStateResult> GetGiftStates() = 0;
    /// Also applies the new balances. The gift must be collectable.
    virtual Task<Model::LootResults> ClaimGiftAsync(int index) = 0;

    Task<std::optional<DateTime>> GetNextUnlockTime() { co_return (co_await GetGiftStates()).NextUnlockTime; }
};

class DailyGiftService : public IDailyGiftService {
public:
    DailyGiftService(const Gateway::ApiGatewayClient& gateway, Gateway::ErrorHandlingHttpClient& httpClient,
                     const IPlayerProfileService& profile, IResourceFacade& resources,
                     DailyGiftsConfigHandler& configHandler)
        : _gateway(gateway), _httpClient(httpClient), _profile(profile), _resources(resources),
          _configHandler(configHandler) {}

    DateTime NextDailyResetTime() const override;
    const std::vector<Model::DailyGift>& GetGifts() override { return _configHandler.DailyGifts(); }
    Task<DailyGiftStateResult> GetGiftStates() override;
    Task<Model::LootResults> ClaimGiftAsync(int index) override;

private:
    const Gateway::ApiGatewayClient& _gateway;
    Gateway::ErrorHandlingHttpClient& _httpClient;
    const IPlayerProfileService& _profile;
    IResourceFacade& _resources;
    DailyGiftsConfigHandler& _configHandler;
};

} // namespace Korvane::Client
