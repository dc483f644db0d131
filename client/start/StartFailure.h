#pragma once
#include "common/tasks/Task.h"
#include <exception>

namespace Korvane::Client {

/// Tells the player why the start-up has ended, unless another dialog does. Also drops the cached game data if that may
/// be the cause, so that the next start doesn't fail the same way.
Common::Task<> HandleStartFailure(std::exception_ptr failure);

} // namespace Korvane::Client
