#pragma once
#include "common/tasks/Waits.h"

namespace Korvane::Client {
using namespace Common;

/// Waits by a clock of its own.
class ITaskDelayer {
public:
    virtual ~ITaskDelayer() = default;
    virtual Task<> WaitForAsync(float seconds, CancelToken cancellationToken = {}) = 0;
};

/// By real time, in whole milliseconds.
class TaskDelayer : public ITaskDelayer {
public:
    Task<> WaitForAsync(float seconds, CancelToken cancellationToken = {}) override;
};

} // namespace Korvane::Client
