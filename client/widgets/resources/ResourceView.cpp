/*
 * Holds a copy of a resource model and updates it from three signals: balance, cap and recharge
 * time. Each handler drops signals for other resources, changes the model and then rewrites the
 * labels from it. Set stores the model before showing it, since the texts are built from the
 * stored copy.
 */
#include "client/widgets/resources/ResourceView.h"
#include "client/foundation/text/Presentation.h"
#include "client/services/resources/ResourceAssets.h"

namespace Korvane::Client {

void ResourceView::Set(ResourceModel resourceModel) {
    SetModel(std::move(resourceModel));
    SetIcon(_resource->Blueprint->IconAssetPath);
    RefreshTexts();
}

void ResourceView::SetModel(ResourceModel resourceModel) {
    _resource = std::move(resourceModel);
    UpdateTimeUntilRecharge();
    // The handlers read the resource id from the stored model when a signal arrives, so the first
    // subscriptions also serve later models.
    if (_balanceChanged) return;
    _balanceChanged.emplace(*_signals, [this](const auto& signal) { OnPlayerResourceChanged(signal); });
    _capChanged.emplace(*_signals, [this](const auto& signal) { OnResourceCapChangedSignal(signal); });
    _timeChanged.emplace(*_signals, [this](const auto& signal) { OnResourceTimeUntilRechargeChanged(signal); });
}

void ResourceView::RemoveModel() {
    _balanceChanged.reset();
    _capChanged.reset();
    _timeChanged.reset();
    // The count-up reads the model at each step, so it must stop before the model is reset.
    _countUp.Kill();
    _resource.reset();
}

void ResourceView::SetIcon(const std::string& iconAssetPath) {
    if (_icon) _icon->sprite = LoadResourceIcon(iconAssetPath);
}

void ResourceView::RefreshTexts() {
    if (!_resource) return;
    SetAmountText(GetAmountPresentation(*_resource));
    SetTimeRemainingText(_resource->TimeUntilRecharge);
}

void ResourceView::SetAmountText(const std::string& amountPresentation) {
    if (_text) _text->text = amountPresentation;
}

/// What recharges shows its new amount at once, or the label below would say "FULL" beside a smaller one.
void ResourceView::CountUpFrom(std::int64_t amount) {
    constexpr double Seconds = 0.6;
    // Stops a running count even when no new one follows; its next step would overwrite the amount
    // just shown.
    _countUp.Kill();
    const auto gain = _resource->Amount() - amount;
    // A loss isn't counted: going from 150 to 100 gives a gain of -50, and the text already
    // written stays.
    if (gain <= 0 || IsRechargeable(*_resource->Blueprint)) return;
    // Works on a copy, so the model keeps the true amount. From 100 to 150 the gain is 50: a
    // missing share of 1 shows 100, 0.5 shows 125 and 0 shows 150.
    const auto show = [this, gain](float missing) {
        auto counted = *_resource;
        counted.SetAmount(counted.Amount() - std::int64_t(double(gain) * missing));
        SetAmountText(GetAmountPresentation(counted));
    };
    // Puts the old amount back at once, since the refresh before this call has already written the
    // new one.
    show(1);
    _countUp = Tween::Number(*this, 1, 0, Seconds, show, {.ease = Ease::OutCubic});
}

void ResourceView::SetTimeRemainingText(std::optional<TimeSpan> timeUntilRecharge) {
    if (!_timeUntilRechargeText) return;
    const auto& blueprint = *_resource->Blueprint;
    _timeUntilRechargeText->object().SetActive(IsRechargeable(blueprint));
    _timeUntilRechargeText->text = !timeUntilRecharge || IsCapped(*_resource)
                                       ? "FULL"
                                       : "Next " + blueprint.Name + " in: " + ToPresentation(*timeUntilRecharge);
}

/// The recharger signals only a few times a second; until then the label would read "FULL".
void ResourceView::UpdateTimeUntilRecharge() {
    const auto& balance = _resource->PlayerResource();
    if (!_timeUntilRechargeText || !balance || !IsRechargeable(*_resource->Blueprint)) return;
    _resource->TimeUntilRecharge = _recharger->CalculateTimeUntilRecharge(*_resource->Blueprint, *balance);
}

void ResourceView::OnPlayerResourceChanged(const PlayerResourceChangedSignal& signal) {
    const auto& [balance, previous, source] = signal;
    // A signal without a previous balance is let through. One with an unchanged amount is dropped,
    // which also leaves a running count-up alone.
    if (balance->ResourceId != _resource->Blueprint->Id || (previous && previous->Amount == balance->Amount)) return;
    // Read before the new balance replaces it, as the count-up starts from here.
    const auto before = _resource->Amount();
    _resource->SetPlayerResource(balance);
    UpdateTimeUntilRecharge();
    RefreshTexts();
    // Must follow the refresh, which would otherwise overwrite the starting amount.
    CountUpFrom(before);
}

void ResourceView::OnResourceCapChangedSignal(const ResourceCapChangedSignal& signal) {
    if (signal.ResourceId != _resource->Blueprint->Id || signal.Cap == _resource->Cap) return;
    _resource->Cap = signal.Cap;
    // A higher cap can turn a full resource into one that isn't, and the label then needs a time.
    UpdateTimeUntilRecharge();
    RefreshTexts();
}

void ResourceView::OnResourceTimeUntilRechargeChanged(const ResourceTimeUntilRechargeChangedSignal& signal) {
    if (signal.ResourceId != _resource->Blueprint->Id) return;
    _resource->TimeUntilRecharge = signal.Current;
    SetTimeRemainingText(signal.Current);
}

} // namespace Korvane::Client
