/*
 * Checks how the client learns the time and whether it is online. A small UDP server on the
 * loopback address plays the time server, and a device clock with separate date and elapsed time
 * stands in for the system's. The service starts from the device date, moves on by elapsed time
 * and prefers network time once it has it. Requests run while the test awaits or runs frames, so
 * the order of these calls matters.
 */
#include "client/foundation/time/DateTimeService.h"
#include "client/foundation/time/InternetConnectionService.h"
#include "client/foundation/time/NetworkSettings.h"
#include "client/foundation/time/NetworkTime.h"
#include "tests/common/LoopbackServer.h"
#include "tests/common/MainThread.h"
#include "tests/common/TimeZoneScope.h"
#include <arpa/inet.h>
#include <future>

using namespace Korvane::Client;
using namespace std::chrono_literals;

namespace {

// NTP counts seconds from the start of 1900, not 1970.
constexpr std::uint32_t NewYear2020 = 3'786'825'600;

// Builds a 48-byte NTP reply. The default first byte means version 3 in server mode. The transmit
// time sits at byte 40 as two big-endian words: seconds, then a fraction in units of 1/2^32
// second.
std::string Reply(std::uint32_t seconds, std::uint32_t fraction = 0, char versionAndMode = 0x1C) {
    std::string packet(48, '\0');
    packet[0] = versionAndMode;
    const std::uint32_t time[] = {htonl(seconds), htonl(fraction)};
    return packet.replace(40, 8, reinterpret_cast<const char*>(time), 8);
}

/// Answers one request; never, if the answer is empty.
class TimeServer {
public:
    explicit TimeServer(std::string answer) {
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        auto* own = reinterpret_cast<sockaddr*>(&address);
        socklen_t size = sizeof address;
        // The port was left at zero, so the system picks a free one. It is read back below to form
        // the name.
        EXPECT_EQ(bind(_socket, own, size), 0);
        getsockname(_socket, own, &size);
        name = "127.0.0.1:" + std::to_string(ntohs(address.sin_port));
        const timeval limit{.tv_sec = 20}; // else a test that fails would never end
        setsockopt(_socket, SOL_SOCKET, SO_RCVTIMEO, &limit, sizeof limit);
        // The thread gets copies of the answer and the socket number, so it does not depend on
        // this object's members.
        _answering = std::async(std::launch::async, [=, socket = _socket] {
            char question[64]{};
            sockaddr_in client{};
            socklen_t size = sizeof client;
            auto* to = reinterpret_cast<sockaddr*>(&client);
            // The request must be 48 bytes long and begin with 0x1B, which is version 3 in client
            // mode.
            EXPECT_EQ(recvfrom(socket, question, sizeof question, 0, to, &size), 48);
            EXPECT_EQ(question[0], 0x1B);
            if (!answer.empty()) sendto(socket, answer.data(), answer.size(), 0, to, size);
        });
    }
    ~TimeServer() {
        // The thread still uses the socket, so it has to finish before the socket is closed.
        _answering.wait();
        close(_socket);
    }
    std::string name;

private:
    const int _socket = socket(AF_INET, SOCK_DGRAM, 0);
    std::future<void> _answering;
};

TEST(NetworkTime, ParsesAValidReply) {
    // The temporary server lives until the whole expression is done, so it can answer the read. A
    // fraction of 1 << 31 is half of 2^32, hence the .5.
    EXPECT_EQ(ReadNetworkTime(TimeServer(Reply(NewYear2020, 1u << 31)).name).ToString(), "2020-01-01T00:00:00.5Z");
    EXPECT_EQ(ReadNetworkTime(TimeServer(Reply(1)).name).ToString(), "2036-02-07T06:28:17Z"); // the seconds wrap around
}

TEST(NetworkTime, ThrowsWithoutAValidReply) {
    const auto valid = Reply(NewYear2020);
    // In turn: no time given, client instead of server mode, one byte too short, and too long.
    for (const auto& answer : {Reply(0), Reply(NewYear2020, 0, 0x1B), valid.substr(0, 47), valid + "longer"})
        EXPECT_THROW(ReadNetworkTime(TimeServer(answer).name), ConnectionException);
    // The server receives the request but stays silent, so this ends by timeout and not by a
    // connection error.
    EXPECT_THROW(ReadNetworkTime(TimeServer("").name, 30ms), TimeoutException);
    EXPECT_THROW(ReadNetworkTime("no.such.host.invalid"), ConnectionException);
}

/// A clock whose date can be changed independently of the elapsed time.
struct DeviceClock : Clock {
    DateTime calendar{2026, 3, 1, 12};
    TimeSpan elapsed = 5min;
    DateTime UtcNow() const override { return calendar; }
    TimeSpan Elapsed() const override { return elapsed; }
};

// The order of members matters: the clock scope is set up before the service is built, so the
// service finds the device clock in place.
struct DateTimeServiceTest : MainThread {
    DeviceClock device;
    ClockScope scope{device};
    NetworkSettings settings;
    DateTimeService service{settings};
};

TEST_F(DateTimeServiceTest, NetworkTimeIgnoresDeviceDateChanges) {
    const TimeServer server(Reply(NewYear2020));
    settings.TimeServer = server.name;
    const auto asked = service.GetNetworkTime();
    // The request is still open, so the device date is used until the reply has been awaited.
    EXPECT_EQ(service.CurrentUtcTime(), device.calendar);
    Await(asked);
    EXPECT_EQ(service.CurrentUtcTime(), DateTime(2020, 1, 1));
    device.calendar = DateTime(2031, 1, 1);
    device.elapsed += 8h; // a night asleep
    // Only the eight elapsed hours count, not the jump of the date to 2031. That leaves 16 hours
    // until midnight UTC.
    EXPECT_EQ(service.CurrentUtcTime(), DateTime(2020, 1, 1, 8));
    EXPECT_EQ(service.CalculateTimeUntilDailyReset(), 16h);
}

TEST_F(DateTimeServiceTest, AsksUntilTheTimeServerAnswers) {
    std::optional<TimeServer> server("nonsense");
    settings.TimeServer = server->name;
    const auto asked = service.GetNetworkTime();
    RunFrame();
    EXPECT_EQ(service.CurrentUtcTime(), device.calendar);
    // Replacing the server first destroys the old one, whose destructor waits for its thread. The
    // useless answer has thus been requested before the good server exists.
    server.emplace(Reply(NewYear2020));
    settings.TimeServer = server->name;
    // Moves time on so that the next attempt comes due.
    device.elapsed += 1min;
    Await(asked);
    EXPECT_EQ(service.CurrentUtcTime(), DateTime(2020, 1, 1));
    service.CorrectBy(device.calendar); // less exact
    EXPECT_EQ(service.CurrentUtcTime(), DateTime(2020, 1, 1));
}

TEST_F(DateTimeServiceTest, IsCorrectedByAReplyThatDisagrees) {
    // Initializes again for each case, then reports a time that differs from the device date. The
    // result is how far the service followed it: a device 30 seconds ahead gives -30 seconds.
    const auto correctionFor = [&](TimeSpan ahead) {
        service.Initialize();
        service.CorrectBy(device.calendar - ahead);
        return service.CurrentUtcTime() - device.calendar;
    };
    EXPECT_EQ(correctionFor(900ms), 0s); // the date has no fractions
    for (const auto ahead : {TimeSpan(30s), TimeSpan(-1s), TimeSpan(24h * 31)}) EXPECT_EQ(correctionFor(ahead), -ahead);
}

TEST_F(DateTimeServiceTest, ReadsTheDeviceDateOnlyOnce) {
    service.Initialize();
    device.calendar = DateTime(2031, 1, 1);
    device.elapsed += 1h;
    EXPECT_EQ(service.CurrentUtcTime(), DateTime(2026, 3, 1, 13));
}

TEST_F(DateTimeServiceTest, ConvertsWithTheDeviceTimeZone) {
    // In this notation the sign is reversed: -3 means three hours ahead of UTC.
    const TimeZoneScope zone("XST-3"); // three hours ahead
    EXPECT_EQ(service.CurrentLocalTime().ToString(), "2026-03-01T15:00:00");
    const DateTime shown(2026, 3, 1, 14, 30);
    // It is 12:00 UTC and 15:00 local time. So 14:30 is 150 minutes away when read as UTC, but 30
    // minutes past when read as local time.
    EXPECT_EQ(service.CalculateTimeRemainingUtcTime(shown.WithKind(DateTime::Kind::Utc)), 150min);
    EXPECT_EQ(service.CalculateTimeRemainingLocalTime(shown.WithKind(DateTime::Kind::Local)), -30min);
    setenv("TZ", "XST-8", 1); // the system's zone changes while the game runs
    EXPECT_EQ(service.CalculateTimeRemainingLocalTime(service.CurrentLocalTime()), 0s);

    zone.Set("CET-1CEST,M3.5.0,M10.5.0/3");
    // Summer time began that morning, so 14:00 local is 12:00 UTC, exactly 28 days after the
    // device date. Today's winter offset would give an hour more.
    const DateTime afterTheChange(2026, 3, 29, 14, 0, 0, DateTime::Kind::Local);
    EXPECT_EQ(service.CalculateTimeRemainingUtcTime(afterTheChange), 28 * 24h);
    zone.Set("AEST-10AEDT,M10.1.0,M4.1.0/3");
    // The clocks change at two in the morning that day, so midnight still has the offset of ten
    // hours and is 14:00 UTC the day before.
    const DateTime hoursBeforeTheChange(2028, 10, 1, 0, 0, 0, DateTime::Kind::Local);
    EXPECT_EQ(service.CalculateTimeRemainingUtcTime(hoursBeforeTheChange), DateTime(2028, 9, 30, 14) - device.calendar);
}

TEST_F(MainThread, IsOnlineOnlyWhenTheProbeSucceeds) {
    LoopbackServer<> server;
    server.Get("/health", [](const auto&, auto& response) { response.status = 204; });
    server.Start();
    auto gateway = server.Client("/api/");
    NetworkSettings settings;
    InternetConnectionService service(settings, gateway);
    EXPECT_TRUE(Await(service.CheckInternetConnection()));
    // The server answers, but not with success, which must count as offline. The next address
    // checks that a failed connection gives false as well, not an exception.
    settings.ProbeUrl = server.Address() + "/elsewhere";
    EXPECT_FALSE(Await(service.CheckInternetConnection()));
    settings.ProbeUrl = "http://127.0.0.1:1/";
    EXPECT_FALSE(Await(service.CheckInternetConnection()));
}

} // namespace
