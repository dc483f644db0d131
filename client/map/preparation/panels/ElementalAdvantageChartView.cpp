/*
 * Puts the selection and the boss marker on chart items that are looked up by colour; a colour
 * without an item is skipped and is no error.
 */
#include "client/map/preparation/panels/ElementalAdvantageChartView.h"
#include "common/lists/Lists.h"

namespace Korvane::Client {

Ref<ElementalAdvantageItemView> ElementalAdvantageChartView::FindItem(Model::CharacterColor color) const {
    return FindOrNull(_items, color, [](const auto& item) { return item->Color(); });
}

void ElementalAdvantageChartView::SetBossIcon(Model::CharacterColor color) const {
    if (const auto item = FindItem(color)) _bossIconTransform->SetParent(item->BossIconAnchor());
    ShowBossIcon(true);
}

// Adds to the selection without clearing it: after calls with two different colours both overlays
// show, unless ClearSelection runs in between.
void ElementalAdvantageChartView::SetSelected(Model::CharacterColor color) const {
    if (const auto item = FindItem(color)) item->SetSelected(true);
}

void ElementalAdvantageChartView::ClearSelection() const {
    for (const auto& item : _items) item->SetSelected(false);
}

void ElementalAdvantageChartView::ClearAll() const {
    ClearSelection();
    ClearBossIcon();
}

} // namespace Korvane::Client
