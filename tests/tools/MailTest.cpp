#include "common/conversions/Base64.h"
#include "common/http/HttpTransport.h"
#include "engine/assets/Resources.h"
#include "tests/common/ErrorMessageOf.h"
#include "tests/engine/WorldTest.h"
#include "tests/tools/SmtpServer.h"
#include "tools/Register.h"
#include "tools/misc/EmailConsole.h"
#include <regex>

using namespace Engine;
using namespace Korvane::Tools;
using namespace testing;
using namespace std::string_literals;

namespace {

struct Mail : WorldTest {
    Mail() { RegisterTools(); }
    static MailSettings& Use(const SmtpServer& server) {
        auto& settings = *Resources::Load<MailSettings>("Settings/MailSettings");
        settings.Host = "127.0.0.1";
        settings.Port = server.port();
        settings.TrustedCertificates = server.certificateFile();
        settings.TimeoutSeconds = 30;
        return settings;
    }
    static void Send(const std::string& password = SmtpServer::Password) {
        EmailConsole::SendMail("bram@example.org", "fenna@example.org", "Soup", "It is ready.", password);
    }
};

TEST_F(Mail, ArrivesUnchangedAfterTlsAndLogin) {
    SmtpServer server({});
    Use(server);
    const auto subject = "Grüße aus der Küche, schöne süße Klöße für alle Gäste"s;
    EmailConsole::SendMail("bram@example.org", "fenna@example.org", subject, "Klöße\n.\r\nEnd", SmtpServer::Password);
    const auto& session = server.Finish();
    EXPECT_THAT(session.plainCommands, ElementsAre(StartsWith("EHLO"), "STARTTLS"));
    EXPECT_THAT(session.secureCommands, ElementsAre(StartsWith("EHLO"), "AUTH PLAIN", "MAIL FROM:<bram@example.org>",
                                                    "RCPT TO:<fenna@example.org>", "DATA", "QUIT"));
    EXPECT_EQ(session.login, "\0bram@example.org\0"s + SmtpServer::Password);

    const auto headerEnd = session.message.find("\r\n\r\n");
    const auto header = session.message.substr(0, headerEnd);
    EXPECT_THAT(header, HasSubstr("\r\nFrom: bram@example.org\r\nTo: fenna@example.org\r\nSubject: =?"));
    const std::regex encodedWord(R"(=\?UTF-8\?B\?([^?]{1,63})\?=)");
    std::string received;
    for (std::sregex_iterator word(header.begin(), header.end(), encodedWord), end; word != end; ++word)
        received += Common::DecodeBase64((*word)[1].str());
    EXPECT_EQ(received, subject);
    auto body = session.message.substr(headerEnd);
    std::erase_if(body, [](char c) { return c == '\r' || c == '\n'; });
    EXPECT_EQ(Common::DecodeBase64(body), "Klöße\r\n.\r\nEnd");
}

TEST_F(Mail, UntrustedServerNeverSeesTheLogin) {
    const struct {
        const char* name;
        SmtpServer::Behavior behavior;
        bool certificateIsKnown;
    } cases[] = {{"no STARTTLS", {.offersTls = false}, true},
                 {"unknown certificate", {}, false},
                 {"another name", {.certificateName = "DNS:mail.example.org"}, true}};
    for (const auto& [name, behavior, certificateIsKnown] : cases) {
        SCOPED_TRACE(name);
        SmtpServer server(behavior);
        auto& settings = Use(server);
        if (!certificateIsKnown) settings.TrustedCertificates.clear();
        EXPECT_THROW(Send(), ConnectionException);
        const auto& session = server.Finish();
        EXPECT_THAT(session.plainCommands, AllOf(Not(IsEmpty()), Each(AnyOf(StartsWith("EHLO"), "STARTTLS", "QUIT"))));
        EXPECT_THAT(session.secureCommands, IsEmpty());
    }
}

TEST_F(Mail, FailedExchangeThrowsWithoutThePassword) {
    const struct {
        const char* name;
        SmtpServer::Behavior behavior;
        std::string password = SmtpServer::Password;
    } cases[] = {{"wrong password", {}, "close-sesame"},
                 {"refused recipient", {.refuses = "RCPT"}},
                 {"hangs up", {.hangsUpAt = "DATA"}},
                 {"silent at once", {.silentFrom = "EHLO"}},
                 {"silent after the login", {.silentFrom = "MAIL"}}};
    for (const auto& [name, behavior, password] : cases) {
        SCOPED_TRACE(name);
        SmtpServer server(behavior);
        Use(server).TimeoutSeconds = behavior.silentFrom.empty() ? 30 : 1;
        EXPECT_THAT(ErrorMessageOf([&] { Send(password); }),
                    AllOf(StartsWith("Cannot send the mail"), Not(HasSubstr(password))));
        EXPECT_THAT(server.Finish().message, IsEmpty());
    }
}

TEST_F(Mail, BadInputIsRefusedBeforeConnecting) {
    EXPECT_THAT(ErrorMessageOf([] { Send(); }), HasSubstr("Settings/MailSettings"));
    EXPECT_THROW(EmailConsole::SendMail("a@b", "FENNA.COM", "", "", ""), InvalidOperationException) << "not dropped";

    SmtpServer server({});
    Use(server);
    const char* cases[][3] = {{"a@b", "c@d", "Soup\r\nBcc: e@f"},
                              {"a@b\r\nRCPT", "c@d", "Soup"},
                              {"a@b", "c@d\n", "Soup"},
                              {"a@b", "c@d,e.com", "Soup"}};
    for (const auto& [from, to, subject] : cases)
        EXPECT_THROW(EmailConsole::SendMail(from, to, subject, "", SmtpServer::Password), ArgumentException);
    EmailConsole::SendMail("a@b", "nobody", "Soup", "", SmtpServer::Password); // dropped silently
    EXPECT_FALSE(server.Finish().connected);
}

} // namespace
