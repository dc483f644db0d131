#pragma once
#include "client/foundation/messages/ITinyMessage.h"
#include <string>

namespace Korvane::Client {

/// The button with this id was pressed, or the code acts as if it were. Content names its own buttons in
/// `ButtonEventHandler`; the ids to which the code answers are listed in `ButtonIds`.
struct ButtonEventMessage : SimpleTinyMessageBase {
    explicit ButtonEventMessage(std::string id) : Id(std::move(id)) {}
    std::string Id;
};

namespace ButtonIds {
// The battle's scene leaves for the map.
inline constexpr const char* GoToLevelSelectScreen = "GoToLevelSelectScreen";
// The battle's scene asks whether to leave, and the music pauses.
inline constexpr const char* OpenQuitGameConfirmationDialog = "OpenQuitGameConfirmationDialog";
// The music goes on.
inline constexpr const char* CloseExitCombatConfirmationDialog = "CloseExitCombatConfirmationDialog";
// A scripted battle asks whether to skip the tutorial.
inline constexpr const char* OpenSkipFtueConfirmationDialog = "OpenSkipFtueConfirmationDialog";
// The hub goes back from an island to the map, and from there to its home view.
inline constexpr const char* GoBack = "GoBack";
} // namespace ButtonIds

/// Sets the loading screen's status text.
struct LoadingEventMessage : SimpleTinyMessageBase {
    explicit LoadingEventMessage(std::string loadingText) : LoadingText(std::move(loadingText)) {}
    std::string LoadingText;
};

/// The connection error dialog has opened; the game cannot continue until it is restarted.
struct ConnectionErrorMessage : SimpleTinyMessageBase {};

// ---- not used by the app
struct BootCompletedEvent : SimpleTinyMessageBase {};
struct KeepLoadingScreenEvent : SimpleTinyMessageBase {};

} // namespace Korvane::Client
