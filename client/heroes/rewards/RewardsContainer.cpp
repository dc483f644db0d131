#include "client/heroes/rewards/RewardsContainer.h"
#include "engine/animation/tween/Tween.h"

namespace Korvane::Client {

void RewardsRow::AddItem(RewardItem& item) {
    item.object().SetParent(object());
    Items.emplace_back(item);
}

/// Puts the items of every other row behind those of the row above it.
void RewardsContainer::JoinRows() {
    _rowLength *= 2;
    for (std::size_t row = 0; row + 1 < _rows.size(); ++row) {
        const auto joined = _rows[row + 1];
        for (const auto& item : joined->Items) _rows[row]->AddItem(*item);
        joined->object().Destroy();
        _rows.erase(_rows.begin() + row + 1);
    }
}

void RewardsContainer::AddItem(RewardItem& item) {
    constexpr double PopDuration = 0.3, PopInterval = 0.05;
    if (_rows.empty() || std::ssize(_rows.back()->Items) >= _numItemsPerRow * _rowLength) {
        if (std::ssize(_rows) == 2 * _numRowsAtFullSize) JoinRows();
        _rows.emplace_back(Copy(*_rowPrefab, object()));
        object().scale = vec3(std::min(1.f / _rowLength, float(_numRowsAtFullSize) / _rows.size()));
    }
    _rows.back()->AddItem(item);
    Tween::To(item.object(), &Transform::scale, std::exchange(item.object().scale, vec3(0)), PopDuration,
              {.ease = Ease::OutBack, .delay = PopInterval * _numItems++});
}

} // namespace Korvane::Client
