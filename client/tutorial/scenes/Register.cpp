/*
 * Adds the tutorial's scene classes and its story to `ComponentTypes` by their static types, with
 * one call per class. Nothing is found automatically: a further class needs its own include and
 * its own `Add` here.
 */
#include "client/tutorial/scenes/Register.h"
#include "client/tutorial/scenes/FtueCombatClassicScene.h"
#include "client/tutorial/scenes/FtueCombatHybridScene.h"
#include "client/tutorial/scenes/FtueCombatHybridSceneSelection.h"
#include "client/tutorial/scenes/FtueLabyrinth.h"
#include "client/tutorial/scenes/FtueRealCombatHybridScene.h"
#include "client/tutorial/story/IntroStory.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

void RegisterTutorialScenes() {
    ComponentTypes::Add<FtueCombatClassicScene>();
    ComponentTypes::Add<FtueCombatHybridScene>();
    ComponentTypes::Add<FtueCombatHybridSceneSelection>();
    ComponentTypes::Add<FtueLabyrinth>();
    ComponentTypes::Add<FtueRealCombatHybridScene>();
    ComponentTypes::Add<IntroStory>();
}

} // namespace Korvane::Client
