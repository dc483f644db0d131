#include "tests/tools/SmtpServer.h"
#include "common/conversions/Base64.h"
#include <arpa/inet.h>
#include <csignal>
#include <openssl/pem.h>
#include <openssl/x509v3.h>
#include <stdexcept>
#include <sys/socket.h>
#include <unistd.h>

SmtpServer::SmtpServer(Behavior behavior) : _behavior(std::move(behavior)) {
    CreateCertificate();
    _listener = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof address;
    auto* generic = reinterpret_cast<sockaddr*>(&address);
    if (bind(_listener, generic, size) || listen(_listener, 1) || getsockname(_listener, generic, &size))
        throw std::runtime_error("Cannot listen on loopback.");
    _port = ntohs(address.sin_port);
    _thread = std::thread([this] { Serve(); });
}

SmtpServer::~SmtpServer() {
    Finish();
    close(_listener);
}

const SmtpServer::Session& SmtpServer::Finish() {
    shutdown(_listener, SHUT_RDWR);
    if (_thread.joinable()) _thread.join();
    return _session;
}

void SmtpServer::CreateCertificate() {
    const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(EVP_EC_gen("P-256"), EVP_PKEY_free);
    const std::unique_ptr<X509, decltype(&X509_free)> owned(X509_new(), X509_free);
    X509* certificate = owned.get();
    X509_gmtime_adj(X509_getm_notBefore(certificate), -60);
    X509_gmtime_adj(X509_getm_notAfter(certificate), 3600);
    const std::unique_ptr<X509_EXTENSION, decltype(&X509_EXTENSION_free)> name(
        X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, _behavior.certificateName.c_str()),
        X509_EXTENSION_free);
    X509_NAME_add_entry_by_txt(X509_get_subject_name(certificate), "CN", MBSTRING_ASC,
                               reinterpret_cast<const unsigned char*>("Korvane"), -1, -1, 0);
    X509_set_issuer_name(certificate, X509_get_subject_name(certificate));
    X509_set_version(certificate, X509_VERSION_3);
    X509_add_ext(certificate, name.get(), -1);
    X509_set_pubkey(certificate, key.get());
    X509_sign(certificate, key.get(), EVP_sha256());
    SSL_CTX_use_certificate(_context.get(), certificate);
    SSL_CTX_use_PrivateKey(_context.get(), key.get());
    const std::unique_ptr<BIO, decltype(&BIO_free)> file(BIO_new_file(certificateFile().c_str(), "w"), BIO_free);
    PEM_write_bio_X509(file.get(), certificate);
}

void SmtpServer::Serve() {
    sigset_t brokenPipe; // a client that has gone must not end the test program
    sigemptyset(&brokenPipe);
    sigaddset(&brokenPipe, SIGPIPE);
    pthread_sigmask(SIG_BLOCK, &brokenPipe, nullptr);
    _connection = accept(_listener, nullptr, nullptr);
    if (_connection < 0) return;
    _session.connected = true;
    WriteLine("220 ready");
    bool silent = false;
    for (std::string command; ReadLine(command);) {
        (_tls ? _session.secureCommands : _session.plainCommands).push_back(command);
        const auto verb = command.substr(0, command.find(' '));
        silent |= verb == _behavior.silentFrom;
        if (verb == _behavior.hangsUpAt) break;
        if (!silent) verb == _behavior.refuses ? WriteLine("550 refused") : Answer(verb);
    }
    close(_connection);
}

void SmtpServer::Answer(const std::string& command) {
    std::string line;
    if (command == "EHLO") {
        WriteLine(_behavior.offersTls && !_tls ? "250-hello\r\n250-STARTTLS\r\n250 AUTH PLAIN"
                                               : "250-hello\r\n250 AUTH PLAIN");
    } else if (command == "STARTTLS") {
        WriteLine("220 go ahead");
        _tls.reset(SSL_new(_context.get()));
        SSL_set_fd(_tls.get(), _connection);
        SSL_accept(_tls.get());
    } else if (command == "AUTH") {
        WriteLine("334 ");
        ReadLine(line);
        _session.login = Common::DecodeBase64(line);
        const auto password = _session.login.substr(_session.login.rfind('\0') + 1);
        WriteLine(password == Password ? "235 welcome" : "535 wrong password: " + password);
    } else if (command == "DATA") {
        WriteLine("354 go ahead");
        while (ReadLine(line) && line != ".") _session.message += line.substr(line.starts_with('.')) + "\r\n";
        WriteLine("250 queued");
    } else {
        WriteLine(command == "QUIT" ? "221 bye" : "250 ok");
    }
}

bool SmtpServer::ReadLine(std::string& line) {
    for (line.clear(); !line.ends_with("\r\n");) {
        char c = 0;
        if ((_tls ? SSL_read(_tls.get(), &c, 1) : recv(_connection, &c, 1, 0)) != 1) return false;
        line += c;
    }
    line.resize(line.size() - 2);
    return true;
}

void SmtpServer::WriteLine(std::string line) {
    line += "\r\n";
    if (_tls)
        SSL_write(_tls.get(), line.data(), int(line.size()));
    else
        send(_connection, line.data(), line.size(), 0);
}
