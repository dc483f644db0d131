/*
 * Fills one row of the details dialog, either with plain texts or with a status effect's colour,
 * arrow and remaining turns.
 */
#include "client/combat_hud/details/DetailRow.h"
#include "client/combat_hud/bars/StatusEffectsSettings.h"

namespace Korvane::Client {

void DetailRow::Set(std::shared_ptr<const Sprite> icon, std::string name, std::string description) {
    // The null test must come before the move below, which leaves the pointer empty. A row without
    // an icon hides the image.
    _icon->object().SetActive(icon != nullptr);
    _icon->sprite = std::move(icon);
    _name->text = std::move(name);
    _description->text = std::move(description);
}

void DetailRow::SetStatusEffect(const StatusEffectInfo& info, int duration) {
    Set(info.Icon, info.Name, info.Description);
    _name->color = info.IsBuff ? _colorArrowAndNameBuff : _colorArrowAndNameDebuff;
    _duration->text = std::to_string(duration);
    _arrowBuffGameObject->SetActive(info.IsBuff);
    _arrowDebuffGameObject->SetActive(!info.IsBuff);
}

} // namespace Korvane::Client
