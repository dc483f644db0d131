#pragma once
#include "client/platform/adapters/IVantorAdapter.h"
#include "common/lists/OrderedMap.h"
#include <string>

namespace Korvane::Client {
using namespace Common;
namespace Vantor {
class Analytics;
}

/// The platform's analytics. Features log through `IAnalyticsAdapter`.
class IVantorAnalyticsAdapter : public IVantorAdapter<Vantor::Analytics> {
public:
    virtual void Log(const std::string& eventName, const OrderedMap<std::string, std::string>& eventParams) = 0;
};

} // namespace Korvane::Client
