#include "client/foundation/Register.h"
#include "client/foundation/dialogs/ConnectionErrorDialogView.h"
#include "client/foundation/dialogs/FullScreenFlash.h"
#include "client/foundation/dialogs/GenericDialog.h"
#include "client/foundation/dialogs/HelpDialog.h"
#include "client/foundation/dialogs/MessageDialog.h"
#include "client/foundation/dialogs/PauseDialog.h"
#include "client/foundation/dialogs/SpinnerOverlay.h"
#include "client/foundation/input/CharacterInputEventHandler.h"
#include "client/foundation/scenes/LoadAnotherScene.h"
#include "client/foundation/scenes/SceneService.h"
#include "client/foundation/ui/UiService.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

void RegisterScreens() {
    ComponentTypes::Add<CharacterInputEventHandler>();
    ComponentTypes::Add<ConnectionErrorDialogView>();
    ComponentTypes::Add<DisableCameraOnSceneLoad>();
    ComponentTypes::Add<FullScreenFlash>();
    ComponentTypes::Add<GenericDialog>();
    ComponentTypes::Add<HelpDialog>();
    ComponentTypes::Add<LoadAnotherScene>();
    ComponentTypes::Add<MessageDialog>();
    ComponentTypes::Add<PauseDialog>();
    ComponentTypes::Add<SceneService>();
    ComponentTypes::Add<SpinnerOverlay>();
    ComponentTypes::Add<SpinnerOverlayWithTips>();
    ComponentTypes::Add<UiBlueprintComponent>();
    ComponentTypes::Add<UiService>();
    AssetTypes::Add<UiRepository>();
}

} // namespace Korvane::Client
