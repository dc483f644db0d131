/*
 * Declares the scene controller, which holds the room's parts and passes calls and events between
 * them, and a provider for starting the scene directly. Construct has to run before Initialize,
 * whose setup hides the screens' object found there. Terminate empties the slots, and Destroyed
 * brings the screens back.
 */
#pragma once
#include "client/foundation/scenes/DebugSceneContextProviderBase.h"
#include "tools/test_room/TestRoomAutoCombatDirector.h"
#include "tools/test_room/TestRoomEnvironmentSpawner.h"
#include "tools/test_room/characters/TestRoomCharacterSpawner.h"
#include "tools/test_room/characters/TestRoomFormationController.h"
#include "tools/test_room/targeting/TestRoomInteractionController.h"
#include "tools/test_room/targeting/TestRoomTargeting.h"
#include "tools/test_room/ui/TestRoomUI.h"

namespace Korvane::Client {
class IUiService;
}

namespace Korvane::Tools {

/// The controller of `scenes/TestRoom`, in which heroes and enemies play their abilities and animations without a
/// battle. The game's screens are hidden for as long as it lives.
class TestRoomController : public Client::SceneBase {
public:
    void Construct(Client::IUiService& uiService);
    Routine Initialize(std::shared_ptr<Client::SceneContext> context) override;
    void Terminate() override;

    const TestRoomInteractionController& InteractionController() const { return _interactionController; }
    // Forwards to the spawner; a null entry is passed on as it is and empties the slot.
    void LoadCharacter(TestRoomCharacterSlot& slot, CharacterEntry assetData) const {
        _characterSpawner->LoadCharacter(slot, assetData);
    }

    BOOST_DESCRIBE_CLASS(TestRoomController, (Client::SceneBase), (), (),
                         (_UI, _targetingDisplay, _autoCombat, _characterSpawner, _environmentSpawner,
                          _formationController, _playerTeam, _enemyTeam, _data))

private:
    void Destroyed() override;
    void Setup();
    // Runs on after Initialize has ended, as it waits a moment before it selects a slot.
    Routine CreateCharacters();
    void CharacterCreated(TestRoomCharacterSlot& slot) const;

    Ref<TestRoomUI> _UI;
    Ref<TestRoomTargeting> _targetingDisplay;
    // Held by value: Setup hands this very object to the UI, and CreateCharacters to the targeting
    // display.
    TestRoomInteractionController _interactionController;
    Ref<TestRoomAutoCombatDirector> _autoCombat;
    Ref<TestRoomCharacterSpawner> _characterSpawner;
    Ref<TestRoomEnvironmentSpawner> _environmentSpawner;
    Ref<TestRoomFormationController> _formationController;
    Ref<TestRoomTeamController> _playerTeam, _enemyTeam;
    // The entries given to the slots point into this asset, so it must stay alive while they are
    // in use.
    std::shared_ptr<const TestRoomData> _data;
    // The object that carries the UI service; empty until Construct has run.
    Ref<SceneObject> _gameScreens;
};

/// Makes `korvane --show scenes/TestRoom` start the game's services first. The room needs no context.
class TestRoomDebugSceneContextProvider : public Client::DebugSceneContextProviderBase {
public:
    // Null is enough, because Initialize ignores its context.
    std::shared_ptr<Client::SceneContext> CreateContext() const override { return nullptr; }
    BOOST_DESCRIBE_CLASS(TestRoomDebugSceneContextProvider, (Client::DebugSceneContextProviderBase), (), (), ())
};

} // namespace Korvane::Tools
