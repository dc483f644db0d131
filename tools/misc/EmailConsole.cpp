#include "tools/misc/EmailConsole.h"
#include "common/conversions/Base64.h"
#include "common/errors/Errors.h"
#include "common/http/HttpTransport.h"
#include "engine/assets/Resources.h"
#include <algorithm>
#include <cctype>
#include <ctime>
#include <curl/curl.h>
#include <fmt/chrono.h>

namespace Korvane::Tools {

using namespace Common;

// ---- checks

static bool LooksLikeAddress(std::string to) {
    for (char& c : to) c = char(std::tolower(static_cast<unsigned char>(c)));
    return to.contains('@') || to.contains(".com");
}

static void CheckHeaderValue(const std::string& value, const std::string& paramName) {
    if (std::ranges::any_of(value, [](unsigned char c) { return c < ' ' || c == 0x7F; }))
        throw ArgumentException("The mail's \"" + paramName + "\" holds a control character.", paramName);
}

static void CheckAddress(const std::string& address, const std::string& paramName) {
    CheckHeaderValue(address, paramName);
    if (address.empty() || address.find_first_of(" ,;:<>()\"\\") != address.npos ||
        std::ranges::count(address, '@') > 1)
        throw ArgumentException("The mail's \"" + paramName + "\" must be exactly one address.", paramName);
}

// ---- the message

/// Short ASCII stays as it is. Anything else becomes encoded words (RFC 2047), one to a line.
static std::string EncodeSubject(std::string_view subject) {
    constexpr std::size_t MaxPlainLength = 69, BytesPerWord = 39; // both keep a header line within its limit
    const bool ascii = std::ranges::all_of(subject, [](unsigned char c) { return c < 0x80; });
    if (ascii && subject.size() <= MaxPlainLength && !subject.contains("=?")) return std::string(subject);
    std::string words;
    while (!subject.empty()) {
        auto length = std::min(subject.size(), BytesPerWord);
        while (length > 1 && length < subject.size() && (subject[length] & 0xC0) == 0x80) --length; // whole characters
        words += fmt::format("{}=?UTF-8?B?{}?=", words.empty() ? "" : "\r\n ", EncodeBase64(subject.substr(0, length)));
        subject.remove_prefix(length);
    }
    return words;
}

/// Base64 of the text with CRLF line ends, so that long lines, dots and UTF-8 pass every server unchanged.
static std::string EncodeBody(std::string_view body) {
    constexpr std::size_t BytesPerLine = 57;
    std::string text, lines;
    for (std::size_t i = 0; i < body.size(); ++i) {
        if (body.substr(i, 2) == "\r\n") ++i;
        text += body[i] == '\r' || body[i] == '\n' ? "\r\n" : body.substr(i, 1);
    }
    for (std::size_t i = 0; i < text.size(); i += BytesPerLine)
        lines += EncodeBase64(std::string_view(text).substr(i, BytesPerLine)) + "\r\n";
    return lines;
}

static std::string ComposeMessage(const std::string& from, const std::string& to, const std::string& subject,
                                  const std::string& body) {
    return fmt::format("Date: {:%a, %d %b %Y %H:%M:%S} +0000\r\nFrom: {}\r\nTo: {}\r\nSubject: {}\r\n"
                       "MIME-Version: 1.0\r\nContent-Type: text/plain; charset=UTF-8\r\n"
                       "Content-Transfer-Encoding: base64\r\n\r\n{}",
                       fmt::gmtime(std::time(nullptr)), from, to, EncodeSubject(subject), EncodeBody(body));
}

// ---- the exchange

static std::size_t ReadMessage(char* buffer, std::size_t size, std::size_t count, void* remaining) {
    auto& message = *static_cast<std::string_view*>(remaining);
    const auto copied = message.copy(buffer, size * count);
    message.remove_prefix(copied);
    return copied;
}

static void Deliver(const MailSettings& settings, const std::string& from, const std::string& to,
                    std::string_view message, const std::string& password) {
    const std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> recipients(curl_slist_append(nullptr, to.c_str()),
                                                                                 curl_slist_free_all);
    const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> curl(curl_easy_init(), curl_easy_cleanup);
    // The server's own words are left out of the error, for they may repeat the login.
    const auto check = [&](CURLcode result) {
        if (result == CURLE_OK) return;
        throw ConnectionException(
            fmt::format("Cannot send the mail through {}: {}.", settings.Host, curl_easy_strerror(result)));
    };
    const auto set = [&](CURLoption option, auto value) { check(curl_easy_setopt(curl.get(), option, value)); };
    set(CURLOPT_URL, fmt::format("smtp://{}:{}", settings.Host, settings.Port).c_str());
    set(CURLOPT_PROXY, "");
    set(CURLOPT_USE_SSL, long(CURLUSESSL_ALL));
    set(CURLOPT_SSL_VERIFYPEER, 1L);
    set(CURLOPT_SSL_VERIFYHOST, 2L);
    if (!settings.TrustedCertificates.empty()) set(CURLOPT_CAINFO, settings.TrustedCertificates.c_str());
    const long timeout = std::max(settings.TimeoutSeconds, 1); // 0 would wait forever
    set(CURLOPT_TIMEOUT, timeout);
    set(CURLOPT_SERVER_RESPONSE_TIMEOUT, timeout); // also limits the closing QUIT
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_USERNAME, from.c_str());
    set(CURLOPT_PASSWORD, password.c_str());
    set(CURLOPT_MAIL_FROM, from.c_str());
    set(CURLOPT_MAIL_RCPT, recipients.get());
    set(CURLOPT_UPLOAD, 1L);
    set(CURLOPT_READFUNCTION, &ReadMessage);
    set(CURLOPT_READDATA, &message);
    check(curl_easy_perform(curl.get()));
}

void EmailConsole::SendMail(const std::string& from, const std::string& to, const std::string& subject,
                            const std::string& body, const std::string& password) {
    if (!LooksLikeAddress(to)) return;
    CheckAddress(from, "from");
    CheckAddress(to, "to");
    CheckHeaderValue(subject, "subject");
    const auto settings = Engine::Resources::Load<const MailSettings>("Settings/MailSettings");
    if (!settings || settings->Host.empty())
        throw InvalidOperationException("No mail server is set: \"Settings/MailSettings\" needs a Host.");
    Deliver(*settings, from, to, ComposeMessage(from, to, subject, body), password);
}

} // namespace Korvane::Tools
