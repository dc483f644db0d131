#pragma once
#include "model/player/ChatMessage.h"
#include "sandbox/GameData.h"
#include "sandbox/LocalGateway.h"
#include "sandbox/server/BoundedHistory.h"
#include "sandbox/server/PlayerStore.h"
#include <atomic>
#include <map>

namespace Korvane::Sandbox {

using ChatChannel = BoundedHistory<ChatMessage, 100>;

/// The state shared by the endpoints, which run concurrently.
class Backend {
public:
    explicit Backend(GatewayOptions options);

    Player CreatePlayer() const;
    std::string Host() const { return "127.0.0.1:" + std::to_string(Port); }
    std::string Address() const { return "http://" + Host() + "/"; }

    /// Null when there is no such channel. Channels stay as long as the server.
    ChatChannel* FindChannel(const std::string& id);
    void CreateChannel(const std::string& id);

    const GatewayOptions Options;
    const std::string Secret;
    const std::shared_ptr<const GameData> Data;
    PlayerStore Players;
    BoundedHistory<AnalyticsEvent, 1000> Analytics;
    BoundedHistory<std::string, 1000> Requests;
    std::atomic<int> Port = 0;

private:
    std::mutex _mutex; // guards the list of channels
    std::map<std::string, ChatChannel> _channels;
};

} // namespace Korvane::Sandbox
