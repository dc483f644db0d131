#pragma once
#include "common/tasks/Task.h"

namespace Common {
class IHttpClient;
}

namespace Korvane::Client {
using namespace Common;
struct NetworkSettings;

class InternetConnectionService : public Service {
public:
    InternetConnectionService(const NetworkSettings& settings, IHttpClient& gateway)
        : _settings(settings), _gateway(gateway) {}
    virtual ~InternetConnectionService() = default;

    /// Whether the internet can be reached at this moment. It never fails.
    virtual Task<bool> CheckInternetConnection();

private:
    const NetworkSettings& _settings;
    IHttpClient& _gateway;
};

} // namespace Korvane::Client
