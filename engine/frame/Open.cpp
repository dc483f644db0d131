#include "engine/frame/Steps.h"

/// Steps that nobody has built yet. Who builds one deletes its line.
namespace Engine {

void DeliverInput(World&) {}

} // namespace Engine
