#include "model/heroes/ElementalAffinities.h"

namespace Korvane::Model {

ElementalAffinity ElementalAffinities::Get(CharacterColor color) {
    using enum CharacterColor;
    switch (color) {
    case Red:
        return {.StrongTo = Green, .WeakTo = Blue};
    case Blue:
        return {.StrongTo = Red, .WeakTo = Yellow};
    case Green:
        return {.StrongTo = Yellow, .WeakTo = Red};
    case Yellow:
        return {.StrongTo = Blue, .WeakTo = Green};
    case Purple:
    case None:
    case Default:
        break;
    }
    return {};
}

} // namespace Korvane::Model
