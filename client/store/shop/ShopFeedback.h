#pragma once
#include "common/numbers/DateTime.h"
#include "common/tasks/Task.h"
#include "model/resources/Resource.h"

namespace Engine {
class SceneObject;
} // namespace Engine

namespace Korvane::Client {

/// The animations, sounds and messages that all parts of the store share.

class InternetConnectionService;
class IUiService;
struct IProduct;
class UiBaseDisplay;

/// How long a button that buys without a confirmation ignores taps afterwards. With a fast gateway the second half of
/// a double tap would otherwise buy again.
inline constexpr std::chrono::milliseconds RepeatPurchaseDelay{400};

/// Scales a new tile up from nothing, a little later for each earlier sibling.
void PopIn(Engine::SceneObject& tile);
/// Activates a stamp and drops it onto its tile.
void DropStamp(Engine::SceneObject& stamp);

void PlayPurchaseSound();
/// Plays the sound, and names what has arrived in a floating text over all screens.
void AcknowledgePurchase(const std::vector<Model::ResourceQuantity>& goods);
void AcknowledgePurchase(const IProduct& product);

void ShowNetworkErrorPopup(IUiService& uiService);
/// Await it before a purchase. The spinner stays until the caller lets it go. Without a connection the result is null,
/// and the player sees the error.
Common::Task<std::shared_ptr<UiBaseDisplay>> ShowSpinnerIfOnline(InternetConnectionService& connection,
                                                                 IUiService& uiService);

/// "01h 05m" or "25m"; empty in the last minute, and "Expired" after it.
std::string ToCountdown(Common::TimeSpan remaining);

} // namespace Korvane::Client
