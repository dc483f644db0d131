/*
 * Finds the palette of a hero colour, and its icon, by a linear search through the configured
 * items.
 */
#include "client/foundation/settings/ColorSettings.h"

namespace Korvane::Client {

const ColorSettingsItem* ColorSettings::operator[](Model::CharacterColor characterColor) const {
    const auto found = std::ranges::find(_items, characterColor, &ColorSettingsItem::CharacterColor);
    // Of duplicate entries the first wins. The pointer leads into _items and is valid no longer
    // than they are.
    return found == _items.end() ? nullptr : &*found;
}

std::shared_ptr<const Sprite> GetColorSign(Model::CharacterColor characterColor) {
    const auto* palette = (*ColorSettingsLoader().Load())[characterColor];
    return palette ? palette->Icon : nullptr;
}

} // namespace Korvane::Client
