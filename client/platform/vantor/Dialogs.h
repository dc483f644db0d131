#pragma once
#include "common/lists/OrderedMap.h"
#include "common/tasks/Task.h"
#include <string>

namespace Korvane::Client::Vantor {
using namespace Common;

/// The terms of service. That they were accepted is kept on this device.
struct TosDialog {
    static bool IsAccepted();
    /// For who needs no question.
    static void Accept(const std::string& locale);
    /// Asks the player; true when they are accepted now. Throws an Error where there is no screen to ask on.
    static Task<bool> Show(std::string locale);
};

/// The platform's page about the player's data.
struct PrivacyWeb {
    /// In the browser. The base address ends with "/"; parameters without a value are left out.
    static void OpenCustom(const std::string& baseAddress, const OrderedMap<std::string, std::string>& parameters);
    static std::string AddressOf(const std::string& baseAddress,
                                 const OrderedMap<std::string, std::string>& parameters);
};

} // namespace Korvane::Client::Vantor
