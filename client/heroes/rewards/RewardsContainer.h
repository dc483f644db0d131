#pragma once
#include "client/heroes/rewards/items/RewardItem.h"
#include "engine/assets/Asset.h"

namespace Korvane::Client {

class RewardsRow : public Component {
public:
    std::vector<Ref<RewardItem>> Items;
    void AddItem(RewardItem& item);
    BOOST_DESCRIBE_CLASS(RewardsRow, (Component), (), (), ())
};

/// The summary of the rewards screen: centred rows whose items pop in one after another.
class RewardsContainer : public Component {
public:
    void AddItem(RewardItem& item);
    BOOST_DESCRIBE_CLASS(RewardsContainer, (Component), (), (), (_rowPrefab, _numItemsPerRow, _numRowsAtFullSize))

private:
    Template<RewardsRow> _rowPrefab;
    int _numItemsPerRow = 6;
    int _numRowsAtFullSize = 3; // more rows shrink the container
    std::vector<Ref<RewardsRow>> _rows;
    int _numItems = 0;
};

} // namespace Korvane::Client
