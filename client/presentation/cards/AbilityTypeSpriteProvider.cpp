/*
 * Finds the icon entry of an ability type by searching the list from the front; the first match
 * wins, and none throws.
 */
#include "client/presentation/cards/AbilityTypeSpriteProvider.h"

namespace Korvane::Client {

const AbilityTypeSprite& AbilityTypeSpriteProvider::Find(AbilitySubType subType) const {
    const auto found = std::ranges::find(_sprites, subType, &AbilityTypeSprite::AbilityType);
    if (found == _sprites.end()) throw InvalidOperationException("There is no icon for this ability type.");
    return *found;
}

} // namespace Korvane::Client
