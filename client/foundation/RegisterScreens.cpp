#include "client/foundation/Install.h"
#include "client/foundation/dialogs/GenericDialog.h"
#include "client/foundation/dialogs/HelpDialog.h"
#include "client/foundation/dialogs/MessageDialog.h"
#include "client/foundation/dialogs/PauseDialog.h"
#include "client/foundation/dialogs/connection/ConnectionErrorDialogView.h"
#include "client/foundation/dialogs/connection/ConnectionLostDialog.h"
#include "client/foundation/dialogs/overlays/FullScreenFlash.h"
#include "client/foundation/dialogs/overlays/SpinnerOverlay.h"
#include "client/foundation/input/CharacterInputEventHandler.h"
#include "client/foundation/input/DebugInputView.h"
#include "client/foundation/input/UIClickDetector.h"
#include "client/foundation/named_ui/ScrollTweens.h"
#include "client/foundation/scenes/LoadAnotherScene.h"
#include "client/foundation/scenes/SceneService.h"
#include "client/foundation/screens/UiBlueprint.h"
#include "client/foundation/screens/UiService.h"
#include "client/foundation/screens/buttons/BackKeyClosesPanel.h"
#include "client/foundation/screens/buttons/ButtonEventHandler.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

static void RegisterDialogs() {
    ComponentTypes::Add<ConnectionErrorDialogView>();
    ComponentTypes::Add<ConnectionLostDialog>();
    ComponentTypes::Add<FullScreenFlash>();
    ComponentTypes::Add<GenericDialog>();
    ComponentTypes::Add<HelpDialog>();
    ComponentTypes::Add<MessageDialog>();
    ComponentTypes::Add<PauseDialog>();
    ComponentTypes::Add<SpinnerOverlay>();
    ComponentTypes::Add<SpinnerOverlayWithTips>();
}

static void RegisterNamedUi() {
    using namespace UISystem;
    ComponentTypes::Add<DefaultDialog>();
    ComponentTypes::Add<DefaultDialogBackground>();
    ComponentTypes::Add<DefaultOverlay>();
    ComponentTypes::Add<DefaultScreen>();
    ComponentTypes::Add<DefaultWidget>();
    ComponentTypes::Add<DialogBase>();
    ComponentTypes::Add<ScrollViewTweenController>();
    ComponentTypes::Add<TweenButton>();
    ComponentTypes::Add<TweenLabel>();
}

void RegisterScreens() {
    ComponentTypes::Add<BackKeyClosesPanel>();
    ComponentTypes::Add<ButtonEventHandler>();
    ComponentTypes::Add<CharacterInputEventHandler>();
    ComponentTypes::Add<DebugInputView>();
    ComponentTypes::Add<DisableCameraOnSceneLoad>();
    ComponentTypes::Add<LoadAnotherScene>();
    ComponentTypes::Add<SceneService>();
    ComponentTypes::Add<UIClickDetector>();
    ComponentTypes::Add<UiBase>(); // for those without any code of their own
    ComponentTypes::Add<UiBlueprintComponent>();
    ComponentTypes::Add<UiService>();
    AssetTypes::Add<UiRepository>();
    RegisterDialogs();
    RegisterNamedUi();
}

} // namespace Korvane::Client
