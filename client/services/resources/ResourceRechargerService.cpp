#include "client/services/resources/ResourceRechargerService.h"
#include "client/foundation/time/IDateTimeService.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "client/services/resources/PlayerResourceService.h"
#include "common/events/SignalBus.h"
#include "engine/frame/World.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/BlueprintClients.h"
#include "gateway/clients/StoreClients.h"

namespace Korvane::Client {

ResourceRechargerService::ResourceRechargerService(const Gateway::ApiGatewayClient& gateway,
                                                   IPlayerProfileService& profile, PlayerResourceService& balances,
                                                   const IDateTimeService& clock, ISignalBusAdapter& signalBus)
    : _gateway(gateway), _profile(profile), _balances(balances), _clock(clock), _signalBus(signalBus) {
    _profileChanged = profile.Model().PlayerProfile.Changed.Subscribe([this](const auto& before, const auto& now) {
        if (before && before->Level != now->Level)
            for (const auto& each : _rechargeables) FireCapChanged(*each.resource);
    });
    _signalBus.Subscribe<PlayerResourceChangedSignal>({*this, &ResourceRechargerService::OnPlayerResourceChanged});
}

ResourceRechargerService::~ResourceRechargerService() {
    _signalBus.TryUnsubscribe<PlayerResourceChangedSignal>({*this, &ResourceRechargerService::OnPlayerResourceChanged});
}

Task<> ResourceRechargerService::InitializeAsync() {
    const auto resources = co_await RunOnWorker([this] { return _gateway.Blueprints().ResourceRepository->GetAll(); });
    for (const auto& resource : resources) {
        if (!IsRechargeable(*resource) && !resource->ResetRate) continue;
        _rechargeables.push_back({resource, _balances.Get(resource->Id)});
        Update(_rechargeables.back());
    }
}

void ResourceRechargerService::Tick() {
    _sinceUpdate += Engine::World::Get().deltaTime;
    if (_sinceUpdate < UpdateInterval) return;
    _sinceUpdate = 0;
    for (auto& each : _rechargeables)
        if (each.balance && (each.resource->ResetRate || ShouldRecharge(*each.resource, *each.balance))) Update(each);
}

void ResourceRechargerService::Update(Rechargeable& rechargeable) {
    auto& [resource, balance, lastSignaledTime] = rechargeable;
    if (balance) {
        _balances.UpdateRechargeablePlayerResource(std::shared_ptr(balance)); // its signal replaces the balance
        if (const auto time = CalculateTimeUntilRecharge(*resource, *balance); time && time != lastSignaledTime)
            FireSignal(
                ResourceTimeUntilRechargeChangedSignal{resource->Id, std::exchange(lastSignaledTime, time), *time});
    }
    FireCapChanged(*resource);
}

void ResourceRechargerService::FireCapChanged(const Resource& resource) const {
    FireSignal(ResourceCapChangedSignal{resource.Id, CalculateCap(resource)});
}

template <class Signal> void ResourceRechargerService::FireSignal(const Signal& signal) const {
    CatchAndLog("a resource that refills", [&] { _signalBus.Fire(signal); });
}

void ResourceRechargerService::OnPlayerResourceChanged(const PlayerResourceChangedSignal& signal) {
    for (auto& each : _rechargeables)
        if (each.resource->Id == signal.PlayerResource->ResourceId) each.balance = signal.PlayerResource;
}

bool ResourceRechargerService::ShouldRecharge(const Resource& resource, const PlayerResource& balance) const {
    return balance.Amount < resource.DefaultCap + _profile.Model().Player().Level;
}

std::int64_t ResourceRechargerService::CalculateCap(const Resource& resource) const {
    return _gateway.BalanceUpdater().GetCap(resource, _profile.Model().Player());
}

std::optional<TimeSpan> ResourceRechargerService::CalculateTimeUntilRecharge(const Resource& resource,
                                                                             const PlayerResource& balance) const {
    using std::chrono::minutes;
    if (!IsRechargeable(resource) || !ShouldRecharge(resource, balance)) return {};
    const auto last = LastRecharged(balance), now = _clock.CurrentUtcTime();
    const auto passed = std::chrono::duration_cast<minutes>(now - last).count();
    const auto next = last + minutes(resource.RechargeRate * (passed / resource.RechargeRate + 1));
    return next - now + std::chrono::seconds(1);
}

} // namespace Korvane::Client
