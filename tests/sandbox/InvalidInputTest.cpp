#include "tests/common/MainThread.h"
#include "tests/sandbox/Session.h"
#include <arpa/inet.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

namespace Korvane::Sandbox {

class InvalidInput : public MainThread {};

/// Sends raw bytes and disconnects, at once or after the response. Returns the response.
static std::string SendRaw(const std::string& address, const std::string& bytes, bool waits = false) {
    sockaddr_in server{.sin_family = AF_INET, .sin_port = htons(std::stoi(address.substr(address.rfind(':') + 1)))};
    inet_pton(AF_INET, "127.0.0.1", &server.sin_addr);
    const int connection = socket(AF_INET, SOCK_STREAM, 0);
    EXPECT_EQ(connect(connection, reinterpret_cast<sockaddr*>(&server), sizeof server), 0);
    const auto sent = send(connection, bytes.data(), bytes.size(), MSG_NOSIGNAL);
    if (!waits) EXPECT_EQ(sent, ssize_t(bytes.size())); // else the response may come before the end
    std::string reply(waits ? 4096 : 0, '\0');
    if (waits) reply.resize(std::size_t(std::max<ssize_t>(recv(connection, reply.data(), reply.size(), 0), 0)));
    close(connection);
    return reply;
}

TEST_F(InvalidInput, IsRejectedWithoutSideEffects) {
    const LocalGateway gateway;
    Session session(gateway);
    const auto state = [&] { return session.Send("GET player/resources") + session.Send("GET player/combatants"); };
    const auto before = state();

    const std::string deep(100'000, '['), big = "\"" + std::string(2 << 20, 'a') + "\"";
    const struct {
        const char *request, *expected;
        std::string body;
    } requests[] = {
        {"POST player/profile/name", "400 Malformed request.", "{\"a\":"},
        {"POST player/profile/name", "400 Malformed request.", deep},
        {"POST player/profile/name", "400 Malformed request.", "\"\xFF\xFE\""},
        {"POST player/profile/name", "400 Malformed request.", ""},
        {"POST player/profile/name", "400 The body is not valid.", "[1]"},
        {"POST player/profile/name", "413", big},
        {"POST player/profiles", "400 1 is not valid.", R"(["00000000-0000-0000-0000-000000000000","x"])"},
        {"POST debug/player/resource", "400 Amount is not valid.", R"({"ResourceId":"currency_soft","Amount":-1})"},
        {"POST debug/player/resource", "400 Amount is not valid.", R"({"ResourceId":"currency_soft","Amount":1e300})"},
        {"POST debug/player/resource", "400 Amount is not valid.",
         R"({"ResourceId":"currency_soft","Amount":9223372036854775807})"},
        {"POST debug/player/resource", "404 Resource '' not found.", "null"},
        {"POST auth", "400 AppEnv/UtcOffsetInSeconds is not valid.", R"({"AppEnv":{"UtcOffsetInSeconds":"x"}})"},
        {"POST combat/resolve", "400 Actions is not valid.", R"({"Actions":{}})"},
        {"POST combat/quick/dungeon/meadow_01?numberOfTimes=-1", "400 numberOfTimes is not valid.", ""},
        {"POST combat/quick/dungeon/meadow_01?numberOfTimes=99999999999", "400 Malformed request.", ""},
        {"POST leaderboards/leaderboard/window?skip=0&amount=101", "400 amount is not valid.", "\"lb_global_stars\""},
        {"POST leaderboards/leaderboard/window?skip=0", "400 amount is missing.", "\"lb_global_stars\""},
        {"GET gifts/daily/-1/claim", "404 Gift '-1' not found.", ""},
        {"GET quests/daily/status?date=2026-13-01", "400 Malformed request.", ""},
        {"GET player/merchant/..%2F..%2Fetc", "404", ""},
        {"GET platform/files/..%2F..%2Fplayer", "404", ""},
        {"DELETE player/profile", "404", ""},
    };
    for (const auto& [request, expected, body] : requests)
        EXPECT_THAT(session.Send(request, body), testing::StartsWith(expected)) << request << " " << body.substr(0, 99);

    for (const auto& bytes : {std::string("POST /debug/dungeon/play HTTP/1.1\r\nContent-Length: 99\r\n\r\n[\"mead"),
                              std::string("GET /pla"), std::string(3, '\0')})
        SendRaw(gateway.Address(), bytes);
    const auto unannounced = "POST /auth HTTP/1.1\r\nTransfer-Encoding: chunked\r\n\r\n100001\r\n" +
                             std::string(0x100001, ' ') + "\r\n0\r\n\r\n";
    EXPECT_THAT(SendRaw(gateway.Address(), unannounced, true), testing::StartsWith("HTTP/1.1 413"));
    EXPECT_EQ(state(), before);
}

TEST_F(InvalidInput, PortInUseThrows) {
    const LocalGateway gateway;
    const auto address = gateway.Address();
    const int port = std::stoi(address.substr(address.rfind(':') + 1));
    EXPECT_THROW(LocalGateway({.port = port}), Exception);
}

TEST_F(InvalidInput, ConcurrentPurchasesCannotDoubleSpend) {
    const LocalGateway gateway{{.player = NewPlayer().Has("currency_hard", 20)}};
    Session session(gateway);
    std::atomic<int> sold = 0, refused = 0;
    {
        std::vector<std::jthread> buyers;
        for (int i = 0; i < 20; ++i)
            buyers.emplace_back([&] {
                const auto answer = session.Send("GET purchase/energy_campaign/using/currency_hard");
                ++(answer.starts_with("200") ? sold : refused);
            });
    }
    EXPECT_EQ(sold, 1);
    EXPECT_EQ(refused, 19);
    EXPECT_THAT(session.Send("GET player/resources"), testing::HasSubstr(R"("ResourceId":"currency_hard","Amount":0)"));
}

} // namespace Korvane::Sandbox
