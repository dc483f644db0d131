#include "client/tutorial/Install.h"
#include "client/tutorial/FtueDirectorBlueprints.h"
#include "client/tutorial/FtuePresenter.h"
#include "client/tutorial/FtueService.h"
#include "client/tutorial/ObjectTagService.h"
#include "client/tutorial/scenes/Register.h"
#include "engine/assets/Types.h"
#include "client/tutorial/FtueConnectionErrorHandler.h"

namespace Korvane::Client {

void InstallTutorial(Container& container) {
    container.Bind<FtueService>().AsSingle();
    container.Bind<IInitializable>().To<FtueConnectionErrorHandler>().AsSingle();
    container.Bind<ObjectTagService>().AsSingle();
}

static void RegisterScriptAssets() {
    using namespace Engine;
    AssetTypes::Add<FtueSteps>();
    AssetTypes::Add<FtueCharacter>();
    AssetTypes::Add<FtueAbility>();
    AssetTypes::Add<FtueCard>();
    AssetTypes::Add<FtueClassicCombatInitializedDirectorBlueprint>();
    AssetTypes::Add<FtueClassicWaveStartedDirectorBlueprint>();
    AssetTypes::Add<FtueClassicTurnStartedDirectorBlueprint>();
    AssetTypes::Add<FtueClassicAbilityExecutionDirectorBlueprint>();
    AssetTypes::Add<FtueClassicCombatEndedDirectorBlueprint>();
    AssetTypes::Add<FtueHybridCombatInitializedDirectorBlueprint>();
    AssetTypes::Add<FtueHybridWaveStartedDirectorBlueprint>();
    AssetTypes::Add<FtueHybridTurnStartedDirectorBlueprint>();
    AssetTypes::Add<FtueHybridAbilityExecutionDirectorBlueprint>();
    AssetTypes::Add<FtueHybridCombatEndedDirectorBlueprint>();
}

void RegisterTutorial() {
    using namespace Engine;
    RegisterScriptAssets();
    RegisterTutorialScenes();
    ComponentTypes::Add<FtuePresenter>();
    ComponentTypes::Add<ObjectTagger>();
}

} // namespace Korvane::Client
