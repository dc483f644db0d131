#pragma once
#include "common/tasks/Task.h"
#include <string>

namespace Korvane::Client {
using namespace Common;
namespace Vantor {
class PlatformClient;
}

class IErasureAdapter {
public:
    virtual ~IErasureAdapter() = default;
    /// Returns whether the player's account is to be erased. If not, the reason is logged.
    virtual Task<bool> HandleEraser(std::string locale) = 0;
};

class ErasureAdapter : public IErasureAdapter, public CoroutineOwner {
public:
    explicit ErasureAdapter(Vantor::PlatformClient& platform) : _platform(platform) {}
    Task<bool> HandleEraser(std::string locale) override;

private:
    Vantor::PlatformClient& _platform;
};

} // namespace Korvane::Client
