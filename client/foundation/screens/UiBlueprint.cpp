/*
 * Finds a blueprint by a linear search; if an id occurs twice, the first entry wins.
 */
#include "client/foundation/screens/UiBlueprint.h"
#include <algorithm>

namespace Korvane::Client {

const StateFactoryBoundUiBlueprint* UiRepository::Get(UiId id) const {
    const auto found = std::ranges::find(_uis, id, &UiBlueprint::Id);
    return found == _uis.end() ? nullptr : &*found;
}

} // namespace Korvane::Client
