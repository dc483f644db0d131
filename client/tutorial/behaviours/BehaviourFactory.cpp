/*
 * Maps a tutorial record to the object that executes it. CreateBehaviour first rejects an ability
 * wait that the parameter doesn't satisfy, then searches a table of types and makers, and lets the
 * container construct the class it finds. A null result therefore has two meanings, still waiting
 * or no row for the type, and the caller can't tell them apart from the result alone.
 */
#include "client/tutorial/behaviours/BehaviourFactory.h"
#include "client/foundation/scenes/ISceneService.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/map/labyrinth/LabyrinthService.h"
#include "client/map/labyrinth/layout/LabyrinthLoader.h"
#include "client/services/islands/IslandService.h"
#include "client/services/roster/TeamService.h"
#include "client/services/tutorial/FtueService.h"
#include "client/tutorial/behaviours/AbilityButtonBehaviours.h"
#include "client/tutorial/behaviours/MapBehaviours.h"
#include "client/tutorial/behaviours/ObjectBehaviours.h"
#include "client/tutorial/behaviours/SceneBehaviours.h"
#include "client/tutorial/behaviours/ScreenBehaviours.h"
#include "client/tutorial/behaviours/ShopBehaviours.h"
#include "gateway/ApiGatewayClient.h"

namespace Korvane::Client {

// Converts the result to the base pointer, which gives each instantiation the same signature and
// lets the table hold them as plain function pointers. The container supplies the constructor
// arguments, so a class may gain a dependency without a change here.
template <class T> static std::shared_ptr<FtueBehaviourBase> New(const IDiContainerAdapter& container) {
    return container.Instantiate<T>();
}

/// The battle's input offers a waiting behaviour again, with the id of the ability that the player has selected.
static bool StillWaitsForAbility(const FtueStepBehaviour& behaviour, const std::string& parameter) {
    // With an empty parameter nothing has been selected yet; any other text ends this wait, and it
    // isn't parsed.
    if (behaviour.Type == FtueStepBehaviourType::WaitForSelectAnyAbility) return parameter.empty();
    // Only the wait for a particular ability compares ids, so the id of another ability keeps it
    // waiting. For the remaining types this is false and the parameter has no effect.
    return behaviour.Type == FtueStepBehaviourType::WaitForSelectAbility &&
           Guid::TryParse(parameter) != IdOf(behaviour.Ability);
}

std::shared_ptr<FtueBehaviourBase> CreateBehaviour(const FtueStepBehaviour& behaviour, const std::string& parameter,
                                                   const IDiContainerAdapter& container) {
    using enum FtueStepBehaviourType;
    // Several types may share a class, as ForceGoToCombat and ForceGoToFtueCombat do. The class
    // must then name each of them in its own constructor too.
    static constexpr struct {
        FtueStepBehaviourType type;
        std::shared_ptr<FtueBehaviourBase> (*make)(const IDiContainerAdapter& container);
    } Classes[] = {
        {ForceGoToCombat, New<FtueForceGoToCombatBehaviour>},
        {ForceGoToFtueCombat, New<FtueForceGoToCombatBehaviour>},
        {ForceGoToMain, New<FtueForceGoToMainBehaviour>},
        {ForceGoToFtueLabyrinth, New<FtueForceGoToFtueLabyrinthBehaviour>},
        {LoadIsland, New<FtueLoadIslandBehaviour>},
        {SetNextBattleData, New<FtueSetNextBattleDataBehaviour>},
        {SetCurrentIslandOnLabyrinth, New<FtueSetCurrentIslandOnLabyrinthBehaviour>},
        {ForceUnlockIslandAnimation, New<FtueForceUnlockIslandAnimationBehaviour>},
        {ShowUiScreen, New<FtueShowUiScreenBehaviour>},
        {CloseUiScreen, New<FtueCloseUiScreenBehaviour>},
        {HideUiScreen, New<FtueHideUiScreenBehaviour>},
        {ForceGoToShop, New<FtueForceGoToShopBehaviour>},
        {ShowShopConfirmationDialog, New<FtueShowShopConfirmationDialogBehaviour>},
        {ShowRewardsScreen, New<FtueShowRewardsScreenBehaviour>},
        {SetTransform, New<FtueSetTransformBehaviour>},
        {EnableObject, New<FtueEnableObjectBehaviour>},
        {DisableObject, New<FtueDisableObjectBehaviour>},
        {SetTagOnHeroCollectionItem, New<FtueSetTagOnHeroCollectionItemBehaviour>},
        {HideAbilityButton, New<FtueShowHideAbilityBehaviour>},
        {ShowAbilityButton, New<FtueShowHideAbilityBehaviour>},
        {AbilityButtonInteractable, New<FtueInteractabilityAbilityBehaviour>},
        {AbilityButtonNotInteractable, New<FtueInteractabilityAbilityBehaviour>},
        {ShowAbilityButtonCooldown, New<FtueShowAbilityButtonCooldownBehaviour>},
        {WaitForAbilityButtonPress, New<FtueWaitForAbilityButtonPressBehaviour>},
        {WaitForSelectAbility, New<FtueWaitForSelectAbilityBehaviour>},
        {WaitForSelectAnyAbility, New<FtueWaitForSelectAbilityBehaviour>},
    };
    // Has to come before the search, since both waits have rows and their class advances as soon
    // as it executes. For example, WaitForSelectAnyAbility with "" gives null here, and when
    // offered again with an ability's id it reaches its row.
    if (StillWaitsForAbility(behaviour, parameter)) return nullptr;
    for (const auto& [type, make] : Classes)
        if (type == behaviour.Type) return make(container);
    return nullptr;
}

} // namespace Korvane::Client
