#pragma once
#include "client/platform/adapters/IVantorAdapter.h"
#include "common/tasks/Task.h"
#include <string>

namespace Korvane::Client {
using namespace Common;
namespace Vantor {
class ErasureDialog;
}

class IErasureAdapter : public IVantorAdapter<Vantor::ErasureDialog> {
public:
    /// Whether the player is to be erased from the platform.
    virtual Task<bool> HandleEraser(std::string locale) = 0;
};

} // namespace Korvane::Client
