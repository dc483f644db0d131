/*
 * Declares the chat calls to the gateway. Creating, joining and sending report a bool, while
 * receiving returns a list. Their asynchronous forms share one serial queue, so a slow receive
 * delays a send queued behind it.
 */
#pragma once
#include "gateway/clients/GatewayClient.h"

namespace Korvane::Model {
struct ChatMessage;
}

namespace Korvane::Gateway {

class ChatClient : GatewayClient {
public:
    using GatewayClient::GatewayClient;

    bool CreateChannel(const std::string& channelId, const std::string& channelName) const;
    bool JoinChannel(const std::string& channelId, const Guid& userId) const;
    bool SendMessage(const std::string& channelId, const Guid& userId, const std::string& message) const;
    std::vector<ChatMessage> ReceiveMessage(const std::string& channelId, int messageCount) const;

    ASYNC_FORMS(CreateChannel, JoinChannel, SendMessage, ReceiveMessage)
};

} // namespace Korvane::Gateway
