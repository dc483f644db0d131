#pragma once
#include "tests/common/TempFolder.h"
#include <memory>
#include <openssl/ssl.h>
#include <string>
#include <thread>
#include <vector>

/// An SMTP server on loopback for one connection, with a self-signed certificate.
class SmtpServer {
public:
    static constexpr const char* Password = "open-sesame";
    struct Behavior {
        bool offersTls = true;
        std::string certificateName = "IP:127.0.0.1";
        std::string refuses, hangsUpAt, silentFrom; // a command, such as "RCPT"
    };
    struct Session {
        bool connected = false;
        std::vector<std::string> plainCommands, secureCommands;
        std::string login;   // user and password, each after a NUL
        std::string message; // of a completed DATA
    };

    explicit SmtpServer(Behavior behavior);
    ~SmtpServer();
    int port() const { return _port; }
    std::string certificateFile() const { return (_folder.path / "server.pem").string(); }
    /// Stops listening, waits for the connection to end and returns what the server has seen.
    const Session& Finish();

private:
    void CreateCertificate();
    void Serve();
    void Answer(const std::string& command);
    bool ReadLine(std::string& line);
    void WriteLine(std::string line);

    const Behavior _behavior;
    const TempFolder _folder;
    std::unique_ptr<SSL_CTX, decltype(&SSL_CTX_free)> _context{SSL_CTX_new(TLS_server_method()), SSL_CTX_free};
    std::unique_ptr<SSL, decltype(&SSL_free)> _tls{nullptr, SSL_free};
    int _listener = -1, _connection = -1, _port = 0;
    Session _session;
    std::thread _thread;
};
