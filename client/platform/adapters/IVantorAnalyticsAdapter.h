#pragma once
#include "common/lists/OrderedMap.h"
#include <string>

namespace Korvane::Client {
using namespace Common;

/// The platform's analytics. Features log through `IAnalyticsAdapter`.
class IVantorAnalyticsAdapter {
public:
    virtual ~IVantorAnalyticsAdapter() = default;
    virtual void Log(const std::string& eventName, const OrderedMap<std::string, std::string>& eventParams) = 0;
};

} // namespace Korvane::Client
