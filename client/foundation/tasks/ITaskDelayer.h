#pragma once
#include "common/tasks/Waits.h"
#include <optional>

namespace Korvane::Client {
using namespace Common;

/// Waits on the implementation's clock.
class ITaskDelayer {
public:
    virtual ~ITaskDelayer() = default;
    virtual Task<> WaitForAsync(float seconds, std::optional<CancelToken> cancellationToken = {}) = 0;
};

/// Waits in real time, rounded to milliseconds.
class TaskDelayer : public ITaskDelayer {
public:
    Task<> WaitForAsync(float seconds, std::optional<CancelToken> cancellationToken = {}) override;
};

} // namespace Korvane::Client
