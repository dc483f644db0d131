#pragma once
#include "common/tasks/Task.h"
#include <string>

namespace Korvane::Client {
using namespace Common;

class IErasureAdapter {
public:
    virtual ~IErasureAdapter() = default;
    /// Whether the player is to be erased from the platform.
    virtual Task<bool> HandleEraser(std::string locale) = 0;
};

/// Only phones have the platform's dialog for it.
class ErasureAdapter : public IErasureAdapter, public Service {
public:
    Task<bool> HandleEraser(std::string locale) override;
};

} // namespace Korvane::Client
