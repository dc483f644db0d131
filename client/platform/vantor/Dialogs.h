#pragma once
#include "common/lists/OrderedMap.h"
#include "common/tasks/Task.h"
#include <string>

namespace Korvane::Client::Vantor {
using namespace Common;

/// The terms of service. Acceptance is stored on this device.
struct TosDialog {
    static bool IsAccepted();
    /// Records acceptance without showing the dialog.
    static void Accept(const std::string& locale);
    /// Shows the dialog and returns whether the player accepted. Throws an Error if there is no UI service.
    static Task<bool> Show(std::string locale);
};

/// The platform's privacy page.
struct PrivacyWeb {
    /// Opens the page in the browser. The base address ends with "/"; parameters without a value are left out.
    static void OpenCustom(const std::string& baseAddress, const OrderedMap<std::string, std::string>& parameters);
    static std::string AddressOf(const std::string& baseAddress,
                                 const OrderedMap<std::string, std::string>& parameters);
};

} // namespace Korvane::Client::Vantor
