#pragma once
#include "common/json/Describe.h"
#include "common/lists/OrderedMap.h"
#include "common/tasks/Task.h"
#include <string>

namespace Korvane::Client::Vantor {
using namespace Common;
class PlatformClient;
class Session;

/// The terms of service. Acceptance is stored on this device.
class TosDialog : public CoroutineOwner {
public:
    enum class TosState { TosStateUnknown, TosStateNotAccepted, TosStateAccepted };

    explicit TosDialog(std::string locale) : _locale(std::move(locale)) {}
    /// Returns whether the player has accepted. Throws an Error if there is no UI service to show the dialog.
    TosState Initialize();
    /// Shows the dialog and returns the player's answer; `TosStateUnknown` at once before a successful `Initialize`.
    Task<TosState> Show();
    /// Records acceptance without showing the dialog.
    static void Accept(const std::string& locale);

private:
    const std::string _locale;
    bool _initialized = false;
};

/// Tells a player whose account is about to be erased.
class ErasureDialog : public CoroutineOwner {
public:
    enum class ErrorCode { NetworkError, NotScheduledError, AlreadyErasedError, OtherError };
    DESCRIBE_NESTED_ENUM(ErrorCode, NetworkError, NotScheduledError, AlreadyErasedError, OtherError)

    /// An empty locale stands for the device's.
    ErasureDialog(PlatformClient& platform, const std::string& locale);
    /// Reads the player's erasure state. Unless an erasure is scheduled, throws an Error with the name of an
    /// `ErrorCode`.
    Task<> Initialize();

private:
    PlatformClient& _platform;
    const std::string _locale;
};

/// The platform's privacy page.
struct PrivacyWeb {
    using Parameters = OrderedMap<std::string, std::string>;
    /// Opens the page in the browser. An empty locale stands for the device's, an empty base address for the session's
    /// server. The base address ends with "/". Extra parameters are sent as they are, empty ones too.
    static void OpenCustom(const Session& session, const std::string& locale, const std::string& baseAddress = "",
                           const Parameters& extraParameters = {});
    static std::string AddressOf(const Session& session, const std::string& locale, const std::string& baseAddress,
                                 const Parameters& extraParameters);
};

} // namespace Korvane::Client::Vantor
