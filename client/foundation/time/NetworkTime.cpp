#include "client/foundation/time/NetworkTime.h"
#include "common/errors/Finally.h"
#include "common/http/HttpTransport.h"
#include <array>
#include <cerrno>
#include <cstring>
#include <netdb.h>
#include <sys/socket.h>
#include <unistd.h>

namespace Korvane::Client {
using namespace Common;

using Packet = std::array<unsigned char, 48>;
static constexpr unsigned char VersionAndMode = 0x1B; // version 3, client
static constexpr int ServerMode = 4;
static constexpr std::size_t TransmitTimeOffset = 40;

/// The first IPv4 address of the server.
static sockaddr Resolve(const std::string& server) {
    const auto colon = server.find(':');
    const auto port = colon == std::string::npos ? "123" : server.substr(colon + 1);
    const addrinfo wanted{.ai_family = AF_INET, .ai_socktype = SOCK_DGRAM};
    addrinfo* found = nullptr;
    if (const int error = getaddrinfo(server.substr(0, colon).c_str(), port.c_str(), &wanted, &found))
        throw ConnectionException(gai_strerror(error));
    const Finally release([&] { freeaddrinfo(found); });
    return *found->ai_addr;
}

static std::uint64_t ReadUInt32(const Packet& packet, std::size_t offset) {
    std::uint64_t number = 0;
    for (std::size_t i = offset; i < offset + 4; ++i) number = number << 8 | packet[i];
    return number;
}

/// NTP seconds count from 1900 in 32 bits and wrap around in 2036.
static DateTime ReadTransmitTime(const Packet& packet) {
    auto seconds = ReadUInt32(packet, TransmitTimeOffset);
    if (seconds < 1ull << 31) seconds += 1ull << 32;
    const auto milliseconds = seconds * 1000 + (ReadUInt32(packet, TransmitTimeOffset + 4) * 1000 >> 32);
    return DateTime(1900, 1, 1, 0, 0, 0, DateTime::Kind::Utc) + std::chrono::milliseconds(milliseconds);
}

DateTime ReadNetworkTime(const std::string& server, TimeSpan timeout) {
    const auto failure = [] { return ConnectionException(std::strerror(errno)); };
    const auto address = Resolve(server);
    const int udp = socket(AF_INET, SOCK_DGRAM, 0);
    if (udp < 0) throw failure();
    const Finally end([&] { close(udp); });

    const auto wait = std::chrono::duration_cast<std::chrono::microseconds>(timeout).count();
    const timeval limit{.tv_sec = wait / 1'000'000, .tv_usec = wait % 1'000'000};
    Packet packet{VersionAndMode};
    if (setsockopt(udp, SOL_SOCKET, SO_RCVTIMEO, &limit, sizeof limit) || connect(udp, &address, sizeof address) ||
        send(udp, packet.data(), packet.size(), 0) < 0)
        throw failure();

    packet = {};
    const auto received = recv(udp, packet.data(), packet.size(), MSG_TRUNC); // gives the full length of longer ones
    if (received < 0 && errno == EAGAIN) throw TimeoutException("The time server does not answer.");
    if (received < 0) throw failure();
    if (received != ssize_t(packet.size()) || (packet[0] & 7) != ServerMode || !ReadUInt32(packet, TransmitTimeOffset))
        throw ConnectionException("The time server answers with something else.");
    return ReadTransmitTime(packet);
}

} // namespace Korvane::Client
