/*
 * Computes where the cards of a hand stand and which slot a dragged card has reached. The other
 * results build on the slot centres, whose x falls as the index rises.
 */
#include "client/combat/hud/hand/GridLayout.h"

namespace Korvane::Client {

// Three cards of size 160 without spacing start at 320, which puts their slots at 160, 0 and -160.
float GridLayout::GetGridStartPosition(int numberOfCards) const {
    const int spaces = numberOfCards % 2 == 0 ? numberOfCards : numberOfCards - 1;
    return (_cardSize * (numberOfCards + 1) + _spaceBetweenCards * spaces) / 2;
}

vec3 GridLayout::GetSlotPosition(int index, int numberOfCards) const {
    return {GetGridStartPosition(numberOfCards) - (index + 1) * (_cardSize + _spaceBetweenCards), 0, 0};
}

std::vector<vec3> GridLayout::GetAllSlotPositions(int numberOfCards) const {
    std::vector<vec3> positions;
    for (int index = 0; index < numberOfCards; ++index) positions.push_back(GetSlotPosition(index, numberOfCards));
    return positions;
}

float GridLayout::GetPositionBetweenCard(int index, int numberOfCards) const {
    return GetSlotPosition(index, numberOfCards).x - _cardSize / 2;
}

int GridLayout::GetIndexWhenDragging(int dragIndex, float x, float deltaX, int numberOfCards) const {
    // With those three cards the reach is 80. Card 2, dragged right to -70, is 90 from its slot
    // and gets slot 1. The loops let one long drag step pass several slots.
    const float reach = (_cardSize + _spaceBetweenCards / 2) / 2;
    const auto offset = [&](int index) { return x - GetSlotPosition(index, numberOfCards).x; };
    while (deltaX > 0 && dragIndex > 0 && offset(dragIndex) > reach) --dragIndex;
    while (deltaX < 0 && dragIndex + 1 < numberOfCards && offset(dragIndex) < -reach) ++dragIndex;
    return dragIndex;
}

} // namespace Korvane::Client
