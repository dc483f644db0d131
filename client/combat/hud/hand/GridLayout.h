#pragma once
#include "engine/math/Math.h"
#include <vector>

namespace Korvane::Client {
using namespace Engine;

/// The slots of the hand, in a row around x = 0. Slot 0 is the rightmost.
class GridLayout {
public:
    GridLayout(float cardSize, float spaceBetweenCards) : _cardSize(cardSize), _spaceBetweenCards(spaceBetweenCards) {}

    float GetGridStartPosition(int numberOfCards) const;
    vec3 GetSlotPosition(int index, int numberOfCards) const;
    std::vector<vec3> GetAllSlotPositions(int numberOfCards) const;
    /// The x of the edge of card `index` that faces the next card.
    float GetPositionBetweenCard(int index, int numberOfCards) const;
    /// The slot of a card that had slot `dragIndex` and is dragged by `deltaX` to `x`. It passes a neighbour once it is
    /// about half a card away from its slot, and only in the direction in which it moves.
    int GetIndexWhenDragging(int dragIndex, float x, float deltaX, int numberOfCards) const;

private:
    float _cardSize, _spaceBetweenCards;
};

} // namespace Korvane::Client
