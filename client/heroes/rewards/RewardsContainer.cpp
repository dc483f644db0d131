#include "client/heroes/rewards/RewardsContainer.h"
#include "engine/animation/tween/Tween.h"

namespace Korvane::Client {

void RewardsRow::AddItem(RewardItem& item) {
    item.object().SetParent(object());
    Items.emplace_back(item);
}

void RewardsContainer::AddItem(RewardItem& item) {
    constexpr double PopDuration = 0.3, PopInterval = 0.05;
    if (_rows.empty() || std::ssize(_rows.back()->Items) >= _numItemsPerRow) {
        _rows.emplace_back(Copy(*_rowPrefab, object()));
        object().scale = vec3(std::min(1.f, float(_numRowsAtFullSize) / _rows.size()));
    }
    _rows.back()->AddItem(item);
    Tween::To(item.object(), &Transform::scale, std::exchange(item.object().scale, vec3(0)), PopDuration,
              {.ease = Ease::OutBack, .delay = PopInterval * _numItems++});
}

} // namespace Korvane::Client
