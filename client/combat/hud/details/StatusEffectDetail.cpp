/*
 * Displays one status effect in a pooled row and turns the button's events into callbacks.
 * `SetStatusEffect` fills the widgets and keeps the info, which `Report` later passes on with the
 * row's position.
 */
#include "client/combat/hud/details/StatusEffectDetail.h"
#include "client/foundation/objects/UiRectExtensions.h"

namespace Korvane::Client {

void StatusEffectDetail::Created() {
    Listen(_button->Clicked, [this] { Report(OnClickCallback); });
    Listen(_button->HoverStarted, [this] { Report(HoverStarted); });
    // Checked because returning the row to the pool empties the callback, and calling an empty
    // `std::function` throws.
    Listen(_button->HoverEnded, [this] {
        if (HoverEnded) HoverEnded();
    });
}

void StatusEffectDetail::Report(const InfoCallback& callback) const {
    if (!callback) return;
    // The colour is read from the label, so it follows the buff or debuff choice made by
    // `SetStatusEffectType`.
    callback(GetTopCenterPosition(object()), _statusEffectInfo.Name, _statusEffectInfo.Description,
             _statusEffectName->color);
}

void StatusEffectDetail::SetStatusEffect(StatusEffectInfo info, int duration) {
    SetName(info.Name);
    SetStatusEffectType(info.IsBuff);
    _statusEffectDuration->text = std::to_string(duration);
    _statusEffectDescription->text = info.Description;
    _icon->object().SetActive(info.Icon != nullptr);
    _icon->sprite = info.Icon;
    // Moved last, since the lines above still read `info`.
    _statusEffectInfo = std::move(info);
}

void StatusEffectDetail::SetStatusEffectType(bool isBuff) {
    _statusEffectName->color = isBuff ? _colorArrowAndNameBuff : _colorArrowAndNameDebuff;
    _background->sprite = isBuff ? _buffBackground : _debuffBackground;
    _arrowBuffGameObject->SetActive(isBuff);
    _arrowDebuffGameObject->SetActive(!isBuff);
}

} // namespace Korvane::Client
