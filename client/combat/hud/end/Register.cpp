/*
 * Adds the component types of the victory and defeat screens to `ComponentTypes`: both screens,
 * the stars, the reward item and the environment that films the winners. The entries do not use
 * one another's results.
 */
#include "client/combat/hud/Register.h"
#include "client/combat/hud/end/BannerRewardItem.h"
#include "client/combat/hud/end/BannerStar.h"
#include "client/combat/hud/end/DefeatScreen.h"
#include "client/combat/hud/end/VictoryRenderEnvironment.h"
#include "client/combat/hud/end/VictoryScreenView.h"
#include "client/foundation/screens/IUiService.h"
#include "engine/assets/ComponentServices.h"
#include "engine/assets/Types.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {

void RegisterEndScreens() {
    ComponentTypes::Add<BannerRewardItem>();
    ComponentTypes::Add<BannerStar>();
    ComponentTypes::Add<DefeatScreen>();
    ComponentTypes::Add<VictoryRenderEnvironment>();
    ComponentTypes::Add<VictoryScreenView>();
}

} // namespace Korvane::Client
