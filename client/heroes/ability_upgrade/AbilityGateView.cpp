/*
 * Turns a level into a requirement text and moves the activated view to its place in the list.
 */
#include "client/heroes/ability_upgrade/AbilityGateView.h"
#include "client/foundation/text/TextFormat.h"

namespace Korvane::Client {

void AbilityGateView::Set(int level, std::size_t siblingIndex) {
    object().SetActive(true);
    _requireText->text = FormatText(_requireFormat, {std::to_string(level)});
    object().SetSiblingIndex(siblingIndex);
}

} // namespace Korvane::Client
