#pragma once
#include "common/tasks/Task.h"
#include <string>

namespace Korvane::Client {
using namespace Common;
struct NetworkSettings;

class InternetConnectionService : public Service {
public:
    explicit InternetConnectionService(const NetworkSettings& settings) : _settings(settings) {}
    virtual ~InternetConnectionService() = default;

    /// Whether the internet can be reached at this moment. It never fails.
    virtual Task<bool> CheckInternetConnection();

private:
    const NetworkSettings& _settings;
};

} // namespace Korvane::Client
