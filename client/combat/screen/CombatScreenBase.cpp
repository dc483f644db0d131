/*
 * Supplies what battle screens share: a state built from the global auto play and speed models,
 * and access to the back button and the details dialog. The state holds shared pointers, so
 * screens work on the same models as the global state.
 */
#include "client/combat/screen/CombatScreenBase.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/foundation/state/GlobalStateService.h"
#include "common/container/ServiceLocator.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {

CombatScreenState CombatScreenStateFactory::CreateState() const {
    const auto& globalState = ServiceLocator<GlobalStateService>::Service();
    return {.AutoCombatModel = globalState.AutoCombatModelState.TryGet(),
            .CombatSpeedModel = globalState.CombatSpeedModelState.TryGet()};
}

Button& CombatScreenBase::BackButton() const { return *_backButton; }

// Deactivates the whole object, whereas the Hybrid screen's updates only switch whether the button
// is interactable.
void CombatScreenBase::HideBackButton() const { _backButton->object().SetActive(false); }

void CombatScreenBase::CloseDetails() const { uiService().Close(uiService().GetById(UiId::DetailsDialog)); }

} // namespace Korvane::Client
