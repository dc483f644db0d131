/*
 * Throws for the mismatch that `As` finds; a state exists by then, so `_type` is set.
 */
#include "client/foundation/ui/UiState.h"

namespace Korvane::Client {

void AnyUiState::FailAs(const TypeId& wanted) const {
    throw InvalidCastException("A " + std::string(wanted.name) + " is expected here, not a " +
                               std::string(_type->name) + ".");
}

} // namespace Korvane::Client
