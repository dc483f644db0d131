#pragma once
#include "client/foundation/messages/ITinyMessage.h"
#include <string>

namespace Korvane::Client {

/// Somebody has pressed the button with that id.
struct ButtonEventMessage : SimpleTinyMessageBase {
    explicit ButtonEventMessage(std::string id) : Id(std::move(id)) {}
    std::string Id;
};

/// What the loading screen says from now on.
struct LoadingEventMessage : SimpleTinyMessageBase {
    explicit LoadingEventMessage(std::string loadingText) : LoadingText(std::move(loadingText)) {}
    std::string LoadingText;
};

struct BootCompletedEvent : SimpleTinyMessageBase {};
struct KeepLoadingScreenEvent : SimpleTinyMessageBase {};

} // namespace Korvane::Client
