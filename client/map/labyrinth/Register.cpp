/*
 * Adds the map's types to the engine's asset and component type lists, for the world map as well
 * as for single islands. Each type is named by hand in one function, so a new component of the map
 * is not picked up here by itself.
 */
#include "client/map/camera/CameraDistanceFade.h"
#include "client/map/camera/CameraSettings.h"
#include "client/map/daily_limit/DungeonDailyLimitView.h"
#include "client/map/labyrinth/Install.h"
#include "client/map/labyrinth/LabyrinthView.h"
#include "client/map/labyrinth/island/LabyrinthPlayerAvatarView.h"
#include "client/map/labyrinth/items/AvatarStandIn.h"
#include "client/map/labyrinth/items/DungeonWonView.h"
#include "client/map/labyrinth/items/LabyrinthItemViews.h"
#include "client/map/labyrinth/layout/IslandSettings.h"
#include "client/map/labyrinth/nodes/LabyrinthMapNodeView.h"
#include "client/map/labyrinth/pins/LabyrinthIslandBannerView.h"
#include "client/map/labyrinth/pins/LabyrinthIslandNodeView.h"
#include "client/map/labyrinth/sea/LabyrinthBoatView.h"
#include "client/map/labyrinth/sea/LabyrinthWaterController.h"
#include "client/map/labyrinth/sea/SetInstancedColorProperty.h"
#include "client/map/story/Cutscene.h"
#include "client/presentation/fighter_effects/RecolorableEffect.h"
#include "engine/animation/animator/Animator.h"
#include "engine/animation/timeline/Signals.h"
#include "engine/assets/Types.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {

void RegisterLabyrinth() {
    // The camera settings are an asset, which the views receive by reference; the types below are
    // components.
    AssetTypes::Add<CameraSettings>();
    ComponentTypes::Add<AvatarStandIn>();
    ComponentTypes::Add<CameraDistanceFade>();
    ComponentTypes::Add<Cutscene>();
    ComponentTypes::Add<DungeonWonView>();
    ComponentTypes::Add<IslandSettings>();
    ComponentTypes::Add<LabyrinthNodesConfiguration>();
    // LabyrinthIslandView asks its layout's object for this exact type to find where the avatar
    // leaves the boat.
    ComponentTypes::Add<LabyrinthMapNodesConfiguration>();
    ComponentTypes::Add<LabyrinthPathView>();
    // Reflection sees the members named in the class's BOOST_DESCRIBE_CLASS, such as the signal
    // assets and the fireworks template. Its services and running state are not among them.
    ComponentTypes::Add<LabyrinthView>();
    // LabyrinthIslandView instantiates this view and LabyrinthPlayerAvatarView from template
    // resources and asks for them by component type.
    ComponentTypes::Add<LabyrinthMapNodeView>();
    ComponentTypes::Add<LabyrinthIslandNodeView>();
    ComponentTypes::Add<LabyrinthIslandBannerView>();
    ComponentTypes::Add<LabyrinthPlayerAvatarView>();
    ComponentTypes::Add<LabyrinthGemView>();
    ComponentTypes::Add<LabyrinthHeroTokenView>();
    ComponentTypes::Add<LabyrinthResourceView>();
    ComponentTypes::Add<LabyrinthBoatView>();
    ComponentTypes::Add<LabyrinthWaterController>();
    ComponentTypes::Add<SetInstancedColorProperty>();
}

} // namespace Korvane::Client
