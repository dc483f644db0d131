#pragma once
#include "engine/assets/Asset.h"
#include <string>

namespace Korvane::Tools {

/// "Settings/MailSettings": the SMTP submission server.
struct MailSettings : Engine::Asset {
    std::string Host;
    int Port = 587;
    std::string TrustedCertificates; // a PEM file; empty: those of the system
    int TimeoutSeconds = 30;
    BOOST_DESCRIBE_CLASS(MailSettings, (Engine::Asset), (Host, Port, TrustedCertificates, TimeoutSeconds), (), ())
};

struct EmailConsole {
    /// Sends a plain-text mail to one recipient, logged in as `from`, and blocks until the exchange has ended. STARTTLS
    /// and a valid certificate are required. Does nothing if `to` contains neither "@" nor ".com".
    /// Call it on the main thread, which owns the settings.
    ///
    /// Throws an ArgumentException, before connecting, for a malformed address or subject; an
    /// InvalidOperationException if no server is set; a ConnectionException if the exchange fails.
    static void SendMail(const std::string& from, const std::string& to, const std::string& subject,
                         const std::string& body, const std::string& password);
    /// Does nothing: no mail is sent without a login.
    static void Send(const std::string& /*from*/, const std::string& /*to*/, const std::string& /*subject*/,
                     const std::string& /*body*/) {}
};

} // namespace Korvane::Tools
