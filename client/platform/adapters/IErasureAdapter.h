#pragma once
#include "common/tasks/Task.h"
#include <string>

namespace Korvane::Client {
using namespace Common;

class IErasureAdapter {
public:
    virtual ~IErasureAdapter() = default;
    /// Returns whether the player's account is to be erased.
    virtual Task<bool> HandleEraser(std::string locale) = 0;
};

/// Always fails: the platform's erasure dialog exists only on phones.
class ErasureAdapter : public IErasureAdapter, public Service {
public:
    Task<bool> HandleEraser(std::string locale) override;
};

} // namespace Korvane::Client
