#pragma once

namespace Common {

/// Thread-safe. True once the main queue, which is being destroyed, has waited a second for its workers: whoever waits
/// on one should give up.
bool IsShutdownOverdue();

} // namespace Common
