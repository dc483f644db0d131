#pragma once
#include "common/tasks/Task.h"

namespace Korvane::Client {
using namespace Common;
class IVantorService;

/// Throws away what the client has cached when the platform's configuration asks for it.
class ForceFlushCacheGate : public Service {
public:
    explicit ForceFlushCacheGate(const IVantorService& platform) : _platform(platform) {}

    /// Also the moment in which that configuration is fetched. Do it before anything reads a cache.
    Task<> TryFlushingCache();

private:
    const IVantorService& _platform;
};

} // namespace Korvane::Client
