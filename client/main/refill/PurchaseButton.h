#pragma once
#include "client/widgets/controls/UiActiveHandler.h"
#include "client/widgets/resources/ResourceCostView.h"

namespace Korvane::Client {
struct PurchaseModel;

/// Shows the next price of an exchange, and looks inactive while the player can't pay it. It takes its tap either way.
class PurchaseButton : public Component {
public:
    void Construct(IResourceFacade& resources, ISignalBusAdapter& signalBus) {
        _resources = &resources, _signalBus = &signalBus;
    }

    /// It is inactive and shows no price until `Set`.
    void Initialize(std::function<void()> clickedHandle);
    void Set(const PurchaseModel& purchaseModel);
    void SetDungeonCostResource(const std::string& resourceId) { _costResource = _resources->Get(resourceId); }
    void UpdateState(std::int64_t currentResourceAmount);
    void Terminate();
    BOOST_DESCRIBE_CLASS(PurchaseButton, (Component), (), (), (_costView, _button, _activeHandler))

private:
    void Destroyed() override { Terminate(); }

    IResourceFacade* _resources = nullptr;
    ISignalBusAdapter* _signalBus = nullptr;
    Ref<ResourceCostView> _costView;
    Ref<Button> _button;
    Ref<UiActiveHandler> _activeHandler;
    std::optional<ResourceModel> _costResource;
    std::optional<int> _resourceCost; // none when the exchange is used up for today
    Subscription _clicked;
    std::optional<TemporarySignalListener<PlayerResourceChangedSignal>> _balanceChanged;
};

} // namespace Korvane::Client
