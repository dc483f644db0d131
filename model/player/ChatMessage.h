#pragma once
#include "model/Records.h"

namespace Korvane::Model {

struct ChatMessage {
    Guid SenderUserId;
    std::string Message;
    std::optional<std::int64_t> TimeStamp;
};
BOOST_DESCRIBE_STRUCT(ChatMessage, (), (SenderUserId, Message, TimeStamp))

} // namespace Korvane::Model
