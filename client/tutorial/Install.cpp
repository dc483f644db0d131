/*
 * Connects the tutorial to the client in two separate passes. InstallTutorial fills the dependency
 * container with the presenters, the connection error handler and the tag service.
 * RegisterTutorial needs no container and makes the director blueprints, the scenes and the
 * overlay components known by type. ObjectTagger depends on both passes: it is registered as a
 * component in one and receives the service bound in the other.
 */
#include "client/tutorial/Install.h"
#include "client/services/tutorial/FtueService.h"
#include "client/tutorial/FtueConnectionErrorHandler.h"
#include "client/tutorial/FtueDirectorBlueprints.h"
#include "client/tutorial/FtuePresenter.h"
#include "client/tutorial/ObjectTagService.h"
#include "client/tutorial/hand/PresenterFactories.h"
#include "client/tutorial/scenes/Register.h"
#include "client/tutorial/views/dialogs/FtueExplainMovingCardsView.h"
#include "client/tutorial/views/dialogs/FtueSpeechBubbleView.h"
#include "client/tutorial/views/dialogs/FtueTextDialogView.h"
#include "client/tutorial/views/guides/FtueHighlightView.h"
#include "client/tutorial/views/guides/FtueInteractionBlockerView.h"
#include "client/tutorial/views/guides/FtuePointingIndicatorView.h"
#include "client/tutorial/views/guides/FtueWaitForUserInputBehaviour.h"
#include "client/tutorial/views/stage/FtueAnimationView.h"
#include "client/tutorial/views/stage/FtueVirtualCameraView.h"
#include "engine/assets/Types.h"
#include "engine/ui/Canvas.h"

namespace Korvane::Client {

// Builds a short-lived factory from the adapter and the tutorial service and returns what its
// Create makes. As a template it gives both presenter bindings one creation path, so a new factory
// fits if it takes the same two arguments.
template <class Factory> static auto FromFactory(Container& services) {
    return Factory{services.Get<IDiContainerAdapter>(), services.Get<FtueService>()}.Create();
}

void InstallTutorial(Container& container) {
    container.Bind<IDeckPresenter>().FromMethod(FromFactory<DeckPresenterFactory>).AsTransient();
    container.Bind<IMovesCounterPresenter>().FromMethod(FromFactory<MovesCounterPresenterFactory>).AsTransient();
    // Bound under the interface only, so this line doesn't let other code request the handler by
    // its own class.
    container.Bind<IInitializable>().To<FtueConnectionErrorHandler>().AsSingle();
    // Must be a single instance: ObjectTagger writes to its map and GetObjectByObjectTag reads it,
    // and with two instances the lookup would miss registered objects.
    container.Bind<ObjectTagService>().AsSingle();
}

// Covers five moments of a battle, each once for Classic and once for Hybrid, ten types in all. A
// new moment needs a line in both groups.
static void RegisterScriptAssets() {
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

// FtueWaitForUserInputBehaviour belongs here in spite of its name: it is a component, and
// CreateBehaviour has no row for it.
static void RegisterOverlayViews() {
    ComponentTypes::Add<ExplainMovingCardsAnimator>();
    ComponentTypes::Add<FtueAnimationView>();
    ComponentTypes::Add<FtueExplainMovingCardsView>();
    ComponentTypes::Add<FtueHighlightView>();
    ComponentTypes::Add<FtueInteractionBlockerView>();
    ComponentTypes::Add<FtuePointingIndicatorView>();
    ComponentTypes::Add<FtueSpeechBubbleView>();
    ComponentTypes::Add<FtueTextDialogView>();
    ComponentTypes::Add<FtueVirtualCameraView>();
    ComponentTypes::Add<FtueWaitForUserInputBehaviour>();
    ComponentTypes::Add<SpeechBubbleAnimator>();
}

void RegisterTutorial() {
    RegisterScriptAssets();
    RegisterTutorialScenes();
    RegisterOverlayViews();
    ComponentTypes::Add<FtuePresenter>();
    ComponentTypes::Add<ObjectTagger>();
}

} // namespace Korvane::Client
