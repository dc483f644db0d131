#include "tests/common/LoopbackServer.h"
#include <atomic>
#include <cxxabi.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <semaphore>
#include <set>

using namespace Common;
using httplib::Request, httplib::Response;

namespace {

struct Hero {
    std::string Name;
    FixedPoint Power;
};
BOOST_DESCRIBE_STRUCT(Hero, (), (Name, Power))

struct Session : IResponse {
    std::string Token;
};
BOOST_DESCRIBE_STRUCT(Session, (), (Token))

/// The type and message of the exception that a call throws.
template <class F> std::string ErrorMessageOf(F call) {
    try {
        call();
    } catch (const std::exception& error) {
        int status;
        const std::unique_ptr<char, decltype(&std::free)> name(
            abi::__cxa_demangle(typeid(error).name(), nullptr, nullptr, &status), std::free);
        return std::string(name.get()).substr(sizeof "Common::" - 1) + ": " + error.what();
    }
    return "none";
}

} // namespace

TEST(Http, MapsStatusCodesToExceptions) {
    LoopbackServer server;
    std::pair<int, std::string> reply;
    server.Get("/hero", [&](const Request&, Response& response) {
        response.status = reply.first;
        response.set_content(reply.second, "application/json");
    });
    server.Start();
    auto client = server.Client();
    const auto error = [](std::string name) { return R"({"Exception":")" + name + R"(","Message":"No."})"; };
    const std::tuple<int, std::string, std::string> cases[] = {
        {200, R"({"Name":"Ada"})", "none"},
        {204, "", "none"},
        {200, "null", "none"},
        {200, R"({"Name":)", "FormatException: GET hero: Invalid JSON: incomplete JSON"},
        {200, "", "FormatException: GET hero: Invalid JSON: incomplete JSON"},
        {200, R"({"Power":[]})", "FormatException: GET hero, /Power: a number is expected here"},
        {400, error("ArgumentNullException"), "ArgumentNullException: No."},
        {404, error("System.ArgumentException"), "ArgumentException: No."},
        {400, error("FormatException"), "FormatException: No."},
        {400, error("KeyNotFoundException"), "InvalidOperationException: No."},
        {404, "<html>", "InvalidOperationException: Not Found"},
        {401, "", "UnauthorizedAccessException: Unauthorized"},
        {403, error("ForbiddenException"), "ForbiddenException: No."},
        {500, error("FormatException"), "ServerException: No."},
        {304, "", "ServerException: Not Modified"},
        {507, error("FileException"), "InsufficientStorageException: No."},
        {503, "[1]", "ServerException: Service Unavailable"}};
    for (const auto& [status, body, expected] : cases) {
        reply = {status, body};
        EXPECT_EQ(ErrorMessageOf([&] { client.Get<Hero>("hero"); }), expected) << status << body;
    }
    EXPECT_EQ(client.Send(RequestBuilder::Get("hero")).Status, 503);
    reply = {201, R"({"Token":"a"})"};
    EXPECT_EQ(client.Get<Session>("hero").HttpResponseMessage.Status, 201);
}

TEST(Http, BuildsRequests) {
    LoopbackServer server;
    const auto echo = [](const Request& request, Response& response) {
        response.set_content(ToJson(request.method + " " + request.target + " " + request.body + " " +
                                    request.get_header_value("Content-Type") + " " +
                                    request.get_header_value("Accept") + " " +
                                    request.get_header_value("Authorization")),
                             "application/json");
    };
    server.Get(".*", echo).Post(".*", echo).Put(".*", echo).Delete(".*", echo);
    server.Start();
    auto client = server.Client("/v1/");
    EXPECT_EQ(client.Get<std::string>("hero?id=1"), "GET /v1/hero?id=1   application/json ");
    EXPECT_TRUE(client.IsHealthy());
    client.SetAuthenticationHeader("Bearer", "secret");
    EXPECT_EQ(client.Post<std::string>("/hero", Hero{"Zoë", 2}),
              R"(POST /hero {"Name":"Zoë","Power":"2"} application/json application/json Bearer secret)");
    EXPECT_EQ(client.Post<std::string>("hero"), "POST /v1/hero   application/json Bearer secret");
    EXPECT_EQ(client.Put<std::string>("hero", std::string("x")),
              R"(PUT /v1/hero "x" application/json application/json Bearer secret)");
    EXPECT_EQ(client.Delete<std::string>(server.Address() + "/x"), "DELETE /x   application/json Bearer secret");
}

TEST(Http, AsksForCompressedReplies) {
    LoopbackServer server;
    const std::string data(100'000, '7');
    const auto answer = [&](const Request&, Response& response) { response.set_content(data, "application/json"); };
    server.Get("/data", answer).Post("/data", answer);
    server.Start();
    for (const auto& request : {RequestBuilder::Get("data"), RequestBuilder::Post("data")}) {
        const auto reply = server.Client().Send(request);
        EXPECT_TRUE(reply.Headers.contains("content-encoding")) << request.Method;
        EXPECT_EQ(reply.Body, data);
    }
}

TEST(Http, RejectsInvalidAuthenticationHeaders) {
    LoopbackServer server;
    server.Start();
    auto client = server.Client();
    EXPECT_THROW(client.SetAuthenticationHeader("Bearer", ""), ArgumentException);
    client.SetAuthenticationHeader("Bearer", "secret\r\nHost: elsewhere");
    EXPECT_THROW(client.IsHealthy(), ArgumentException);
}

TEST(Http, DropsTheBearerTokenOnCrossOriginRedirect) {
    LoopbackServer home, elsewhere;
    const auto token = [](const Request& request, Response& response) {
        response.set_content(ToJson(request.get_header_value("Authorization")), "application/json");
    };
    home.Get("/token", token);
    elsewhere.Get("/token", token);
    home.Get("/near", [](const Request&, Response& response) { response.set_redirect("/token"); });
    home.Get("/far",
             [&](const Request&, Response& response) { response.set_redirect(elsewhere.Address() + "/token"); });
    home.Start();
    elsewhere.Start();
    auto client = home.Client();
    client.SetAuthenticationHeader("Bearer", "secret");
    EXPECT_EQ(client.Get<std::string>("near"), "Bearer secret");
    EXPECT_EQ(client.Get<std::string>("far"), "");
}

TEST(Http, AbortsRequestsThatNeverComplete) {
    LoopbackServer server;
    server.Get("/loop", [](const Request&, Response& response) { response.set_redirect("/loop"); });
    std::counting_semaphore<2> over{0};
    const auto wait = [&] { (void)over.try_acquire_for(std::chrono::seconds(9)); };
    server.Get("/silent", [&](const Request&, Response&) { wait(); });
    server.Get("/stalled", [&](const Request&, Response& response) {
        response.set_content_provider(9, "application/json", [&](std::size_t, std::size_t, httplib::DataSink& sink) {
            sink.write("[1,", 3);
            wait();
            return false;
        });
    });
    server.Get("/endless", [&](const Request&, Response& response) {
        response.set_content_provider("application/json", [&](std::size_t sent, httplib::DataSink& sink) {
            static const std::string part(1 << 20, ' ');
            return sent < 4 * HttpTransport::MaxResponseSize && sink.write(part.data(), part.size());
        });
    });
    server.Start();
    auto shortTimeout = server.Client("/", std::chrono::milliseconds(200));
    for (const auto* path : {"silent", "stalled"}) EXPECT_THROW(shortTimeout.Get<int>(path), TimeoutException) << path;
    over.release(2); // not earlier, or the second could take what ends the first
    EXPECT_THAT([&] { server.Client().Get<int>("endless"); },
                testing::ThrowsMessage<ConnectionException>(testing::HasSubstr("too large")));
    EXPECT_THROW(server.Client().Get<int>("loop"), ConnectionException);
}

TEST(Http, ReplyThatKeepsComingMayTakeLongerThanTheTimeout) {
    LoopbackServer server;
    server.Get("/slow", [](const Request&, Response& response) {
        response.set_content_provider(300, "application/json",
                                      [](std::size_t sent, std::size_t, httplib::DataSink& sink) {
                                          std::this_thread::sleep_for(std::chrono::milliseconds(7));
                                          return sink.write(sent == 0 ? "7" : " ", 1);
                                      });
    });
    server.Start();
    EXPECT_EQ(server.Client("/", std::chrono::seconds(2)).Get<int>("slow"), 7);
    EXPECT_THROW(server.Client("/", std::chrono::milliseconds(15)).Get<int>("slow"), TimeoutException)
        << "not for ever";
}

TEST(Http, UnreachableServerThrows) {
    LoopbackServer server;
    server.Start();
    server.stop();
    EXPECT_THROW(server.Client().IsHealthy(), ConnectionException);
}

/// Answers the first request of each connection and closes it on the second.
struct DisconnectingServer : httplib::Server {
    std::atomic<int> requests = 0;

private:
    bool process_and_close_socket(socket_t socket) override {
        char request[4096];
        for (int i = 0; i < 2 && recv(socket, request, sizeof request, 0) > 0; ++i) {
            ++requests;
            static constexpr std::string_view reply = "HTTP/1.1 200 OK\r\nContent-Length: 1\r\n\r\n1";
            if (i == 0) send(socket, reply.data(), reply.size(), MSG_NOSIGNAL);
        }
        return close(socket) == 0;
    }
};

TEST(Http, NeverRetriesARequest) {
    LoopbackServer<DisconnectingServer> server;
    server.Start();
    auto client = server.Client();
    for (const int sent : {2, 4}) {
        EXPECT_EQ(client.Get<int>("buy"), 1);
        EXPECT_THROW(client.Get<int>("buy"), ConnectionException);
        EXPECT_EQ(server.requests, sent);
    }
}

static void DoubleNumber(const Request& request, Response& response) {
    response.set_content(std::to_string(2 * std::stoi(request.body)), "application/json");
}

TEST(Http, ReusesConnections) {
    LoopbackServer server;
    std::mutex mutex;
    std::set<int> ports;
    server.Post("/double", [&](const Request& request, Response& response) {
        const std::lock_guard lock(mutex);
        ports.insert(request.remote_port);
        DoubleNumber(request, response);
    });
    server.Start();
    auto client = server.Client();
    for (int i = 0; i < 4; ++i) EXPECT_EQ(client.Post<int>("double", i), 2 * i);
    EXPECT_EQ(ports.size(), 1u);
}

TEST(Http, SendsFromManyThreadsAtOnce) {
    LoopbackServer server;
    server.Post("/double", DoubleNumber);
    server.Start();
    auto client = server.Client();
    std::atomic<int> right = 0;
    {
        std::vector<std::jthread> threads;
        for (int i = 0; i < 50; ++i) threads.emplace_back([&, i] { right += client.Post<int>("double", i) == 2 * i; });
    }
    EXPECT_EQ(right, 50);
}

TEST(Http, AppThatEndsDoesNotWaitForAnAnswer) {
    std::binary_semaphore asked{0}, ended{0};
    bool hasEnded = false;
    {
        LoopbackServer server;
        server.Get("/hero", [&](const Request&, Response&) {
            asked.release();
            hasEnded = ended.try_acquire_for(std::chrono::seconds(9));
        });
        server.Start();
        auto client = server.Client();
        {
            const MainQueue queue;
            client.GetAsync<Hero>("hero");
            asked.acquire();
        }
        ended.release();
    }
    EXPECT_TRUE(hasEnded);
}

TEST(Http, AsyncRequestCompletesThroughTheMainQueue) {
    LoopbackServer server;
    server.Post("/double", DoubleNumber);
    server.Start();
    auto client = server.Client();
    MainQueue queue;
    const auto task = client.PostAsync<int>("double", 4);
    queue.WaitForWorkers();
    queue.RunAll();
    EXPECT_EQ(task.Result(), 8);
}

TEST(Http, RejectsAnUntrustedCertificate) {
    const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(EVP_EC_gen("P-256"), EVP_PKEY_free);
    const std::unique_ptr<X509, decltype(&X509_free)> certificate(X509_new(), X509_free);
    X509_gmtime_adj(X509_getm_notBefore(certificate.get()), 0);
    X509_gmtime_adj(X509_getm_notAfter(certificate.get()), 3600);
    auto* name = X509_get_subject_name(certificate.get());
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("127.0.0.1"), -1, -1,
                               0);
    X509_set_issuer_name(certificate.get(), name);
    X509_set_pubkey(certificate.get(), key.get());
    X509_sign(certificate.get(), key.get(), EVP_sha256());

    LoopbackServer<httplib::SSLServer> server(certificate.get(), key.get());
    server.Get("/health", [](const Request&, Response&) {});
    server.Start();
    auto address = server.Address();
    address.replace(0, 4, "https");
    JsonClient client(std::make_unique<HttpTransport>(address, std::chrono::seconds(10)), "/health");
    const auto failure = ErrorMessageOf([&] { client.IsHealthy(); });
    EXPECT_NE(failure.find("certificate"), failure.npos) << failure;
}
