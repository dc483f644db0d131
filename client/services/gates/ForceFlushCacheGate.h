#pragma once
#include "common/tasks/Task.h"

namespace Korvane::Client {
using namespace Common;
class IVantorService;

/// Deletes the client's cache files when the remote configuration requests it.
class ForceFlushCacheGate : public Service {
public:
    explicit ForceFlushCacheGate(const IVantorService& platform) : _platform(platform) {}

    /// Also fetches the remote configuration. Call it before anything reads a cache.
    Task<> TryFlushingCache();

private:
    const IVantorService& _platform;
};

} // namespace Korvane::Client
