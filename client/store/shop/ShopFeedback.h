#pragma once
#include "common/numbers/DateTime.h"
#include "common/tasks/Task.h"
#include <string>

namespace Engine {
class SceneObject;
} // namespace Engine

namespace Korvane::Client {

/// The animations, sounds and messages that all parts of the store share.

class InternetConnectionService;
class IUiService;
class UiBaseDisplay;

/// How long a button that buys without a confirmation ignores taps afterwards. With a fast gateway the second half of
/// a double tap would otherwise buy again.
inline constexpr std::chrono::milliseconds RepeatPurchaseDelay{400};

/// Scales a new tile up from nothing, a little later for each earlier sibling.
void PopIn(Engine::SceneObject& tile);
/// Activates a stamp and drops it onto its tile.
void DropStamp(Engine::SceneObject& stamp);

void PlayPurchaseSound();

void ShowNetworkErrorPopup(IUiService& uiService);
/// Await it before a purchase. The spinner stays until the caller lets it go. Without a connection the result is null,
/// and the player sees the error.
Common::Task<std::shared_ptr<UiBaseDisplay>> ShowSpinnerIfOnline(InternetConnectionService& connection,
                                                                 IUiService& uiService);

/// "01h 05m" or "25m"; "00m" in the last minute and "Expired" after it.
std::string ToCountdown(Common::TimeSpan remaining);

} // namespace Korvane::Client
