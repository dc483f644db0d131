#pragma once
#include "client/foundation/messages/ITinyMessage.h"
#include <string>

namespace Korvane::Client {

/// The button with this id was pressed.
struct ButtonEventMessage : SimpleTinyMessageBase {
    explicit ButtonEventMessage(std::string id) : Id(std::move(id)) {}
    std::string Id;
};

/// Sets the loading screen's status text.
struct LoadingEventMessage : SimpleTinyMessageBase {
    explicit LoadingEventMessage(std::string loadingText) : LoadingText(std::move(loadingText)) {}
    std::string LoadingText;
};

/// The connection error dialog has opened; the game cannot continue until it is restarted.
struct ConnectionErrorMessage : SimpleTinyMessageBase {};

struct BootCompletedEvent : SimpleTinyMessageBase {};
struct KeepLoadingScreenEvent : SimpleTinyMessageBase {};

} // namespace Korvane::Client
