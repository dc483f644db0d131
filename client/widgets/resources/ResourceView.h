#pragma once
#include "client/foundation/messages/TemporaryListeners.h"
#include "client/services/resources/ResourceRechargerService.h"
#include "client/widgets/ViewBase.h"
#include "engine/animation/tween/Tween.h"
#include "engine/ui/Graphic.h"

namespace Korvane::Client {

/// Shows a resource's icon, the player's amount and the time until it recharges, and keeps them current: a gain is
/// counted up. Each of the three may be absent.
class ResourceView : public ViewBase {
public:
    void Construct(ISignalBusAdapter& signals, const ResourceRechargerService& recharger) {
        _signals = &signals, _recharger = &recharger;
    }
    const std::optional<ResourceModel>& Resource() const { return _resource; }

    void Set(ResourceModel resourceModel);
    /// Follows the model from now on, without showing it yet.
    void SetModel(ResourceModel resourceModel);
    void RemoveModel();

    void SetIcon(const std::string& iconAssetPath);
    /// Does nothing without a model.
    void RefreshTexts();
    BOOST_DESCRIBE_CLASS(ResourceView, (ViewBase), (), (_text), (_icon, _timeUntilRechargeText))

protected:
    virtual void SetAmountText(const std::string& amountPresentation);
    void Destroyed() override { RemoveModel(); }
    Ref<Label> _text;

private:
    void CountUpFrom(std::int64_t amount);
    void SetTimeRemainingText(std::optional<TimeSpan> timeUntilRecharge);
    void UpdateTimeUntilRecharge();
    void OnPlayerResourceChanged(const PlayerResourceChangedSignal& signal);
    void OnResourceCapChangedSignal(const ResourceCapChangedSignal& signal);
    void OnResourceTimeUntilRechargeChanged(const ResourceTimeUntilRechargeChangedSignal& signal);

    ISignalBusAdapter* _signals = nullptr;
    const ResourceRechargerService* _recharger = nullptr;
    Ref<Image> _icon;
    Ref<Label> _timeUntilRechargeText;
    std::optional<ResourceModel> _resource;
    Tween _countUp;
    std::optional<TemporarySignalListener<PlayerResourceChangedSignal>> _balanceChanged;
    std::optional<TemporarySignalListener<ResourceCapChangedSignal>> _capChanged;
    std::optional<TemporarySignalListener<ResourceTimeUntilRechargeChangedSignal>> _timeChanged;
};

} // namespace Korvane::Client
