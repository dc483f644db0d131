/*
 * Builds the error that AnyUiState::As throws when the stored state has another type.
 */
#include "client/foundation/screens/UiState.h"

namespace Korvane::Client {

// As answers an empty state before it gets here, so _type is set.
void AnyUiState::ThrowTypeMismatch(const TypeId& wanted) const {
    throw InvalidCastException("A " + std::string(wanted.name) + " is expected here, not a " +
                               std::string(_type->name) + ".");
}

} // namespace Korvane::Client
