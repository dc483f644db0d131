#include "gateway/clients/ChatClient.h"
#include "common/http/JsonClient.h"
#include "gateway/clients/Uri.h"
#include "model/player/ChatMessage.h"

namespace Korvane::Gateway {

bool ChatClient::CreateChannel(const std::string& channelId, const std::string& channelName) const {
    return _http.Post<bool>(Uri("chat/create?channelId={}&channelName={}", channelId, channelName));
}
bool ChatClient::JoinChannel(const std::string& channelId, const Guid& userId) const {
    return _http.Post<bool>(Uri("chat/join?channelId={}&userId={}", channelId, userId));
}
bool ChatClient::SendMessage(const std::string& channelId, const Guid& userId, const std::string& message) const {
    return _http.Post<bool>(Uri("chat/send?channelId={}&userId={}&message={}", channelId, userId, message));
}
std::vector<ChatMessage> ChatClient::ReceiveMessage(const std::string& channelId, int messageCount) const {
    return _http.Get<std::vector<ChatMessage>>(
        Uri("chat/receive?channelId={}&messageCount={}", channelId, messageCount));
}

} // namespace Korvane::Gateway
