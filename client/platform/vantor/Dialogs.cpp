#include "client/platform/vantor/Dialogs.h"
#include "client/foundation/dialogs/GenericDialogHandlerBase.h"
#include "client/foundation/screens/IUiService.h"
#include "client/platform/vantor/Analytics.h"
#include "client/platform/vantor/Application.h"
#include "client/platform/vantor/PlatformClient.h"
#include "client/platform/vantor/Session.h"
#include "common/container/ServiceLocator.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"

namespace Korvane::Client::Vantor {

static constexpr const char* AcceptedKey = "TosDialog.Accepted";
static constexpr const char* AcceptButton = "TosDialog.Button.Accept";
static constexpr const char* DeclineButton = "TosDialog.Button.Decline";
static constexpr const char* Terms = "<color=#B9591A>Terms of Service</color>\n\n"
                                     "Play fair and be kind to each other. We keep your progress, and we look at how "
                                     "the game is played to make it better.\n\n"
                                     "Do you accept? The game only opens with a yes.";

void TosDialog::Accept(const std::string& locale) { Engine::Preferences::Set(AcceptedKey, locale); }

TosDialog::TosState TosDialog::Initialize() {
    if (!ServiceLocator<IUiService>::Find()) {
        constexpr const char* Reason = "Not supported on this platform";
        Application::Get().Log("TosDialog", Reason);
        throw Error("OtherError", Reason);
    }
    _initialized = true;
    return Engine::Preferences::Has(AcceptedKey) ? TosState::TosStateAccepted : TosState::TosStateNotAccepted;
}

Task<TosDialog::TosState> TosDialog::Show() {
    if (!_initialized) {
        Application::Get().Log("TosDialog", "Attempt to show without prior init");
        co_return TosState::TosStateUnknown;
    }
    if (const auto analytics = Application::Get().analytics.lock())
        (*analytics)->Log("gdpr_api", {{"gdpr_event", "tos_dialog_shown"}, {"locale", _locale}});
    const bool accepted = co_await WaitForInput(
        Terms, AcceptButton, {{"Accept", AcceptButton}, {"Decline", DeclineButton}},
        [](const ButtonEventMessage& pressed) { return pressed.Id == AcceptButton || pressed.Id == DeclineButton; });
    if (accepted) Accept(_locale);
    co_return accepted ? TosState::TosStateAccepted : TosState::TosStateNotAccepted;
}

struct ErasureStateRequest {
    std::string Locale;
};
BOOST_DESCRIBE_STRUCT(ErasureStateRequest, (), (Locale))

struct ErasureStateResponse {
    std::string State;
};
BOOST_DESCRIBE_STRUCT(ErasureStateResponse, (), (State))

ErasureDialog::ErasureDialog(PlatformClient& platform, const std::string& locale)
    : _platform(platform), _locale(locale.empty() ? Engine::Device::Get().locale : locale) {}

Task<> ErasureDialog::Initialize() {
    using enum ErrorCode;
    std::string state;
    try {
        state = (co_await _platform.Call<ErasureStateResponse>("erasure/1/state", ErasureStateRequest{_locale})).State;
    } catch (const Error& error) {
        throw Error(NameOf(error.Reason == Error::Network ? NetworkError : OtherError), error.what());
    }
    if (state == "Scheduled") co_return;
    if (state == "NotScheduled") throw Error(NameOf(NotScheduledError), "No erasure is scheduled.");
    if (state == "Erased") throw Error(NameOf(AlreadyErasedError), "The player has been erased.");
    throw Error(NameOf(OtherError), "Unknown erasure state \"" + state + "\".");
}

std::string PrivacyWeb::AddressOf(const Session& session, const std::string& locale, const std::string& baseAddress,
                                  const Parameters& extraParameters) {
    const auto& identity = session.Parameters();
    const auto& language = locale.empty() ? Engine::Device::Get().locale : locale;
    Parameters parameters;
    if (const auto& token = session.GetAccessToken().Token; !token.empty()) parameters["token"] = token;
    parameters["appId"] = identity.ClientId;
    if (!language.empty()) parameters["locale"] = language;
    for (const auto& [name, value] : extraParameters) parameters[name] = value;

    std::string address = (baseAddress.empty() ? identity.ServerUrl : baseAddress) + "privacyweb/index.html";
    char separator = '?';
    for (const auto& [name, value] : parameters)
        address += std::exchange(separator, '&') + EscapeUri(name) + "=" + EscapeUri(value);
    return address;
}

void PrivacyWeb::OpenCustom(const Session& session, const std::string& locale, const std::string& baseAddress,
                            const Parameters& extraParameters) {
    if (!Engine::Device::OpenUrl(AddressOf(session, locale, baseAddress, extraParameters)))
        Application::Get().Log("PrivacyWeb", "There is no browser on this device.");
}

} // namespace Korvane::Client::Vantor
