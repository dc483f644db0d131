#pragma once
#include "client/tutorial/FtueBehaviour.h"

namespace Korvane::Gateway {
class ApiGatewayClient;
}

/// The jumps between scenes. A jump moves the tutorial on, but leaves it to the loaded scene to execute the next
/// behaviour. A jump to where the player is only passes on.
namespace Korvane::Client {
class FtueService;
class IIslandService;
class ISceneService;
class IUiService;
class LabyrinthService;
class TeamService;
struct GlobalStateService;

/// Sets the island, the dungeon and the player's team, and loads the ordinary battle or the tutorial's.
class FtueForceGoToCombatBehaviour : public FtueAsyncBehaviourBase {
public:
    FtueForceGoToCombatBehaviour(FtueService& ftueService, IUiService& uiService, ISceneService& scenes,
                                 GlobalStateService& globalState, LabyrinthService& labyrinth,
                                 const IIslandService& islands, const TeamService& teams,
                                 const Gateway::ApiGatewayClient& gateway)
        : FtueAsyncBehaviourBase({FtueStepBehaviourType::ForceGoToCombat, FtueStepBehaviourType::ForceGoToFtueCombat}),
          _ftueService(ftueService), _uiService(uiService), _scenes(scenes), _globalState(globalState),
          _labyrinth(labyrinth), _islands(islands), _teams(teams), _gateway(gateway) {}

    bool IgnoreLoadingScreen = false; // for the start-up, whose own is up

private:
    Task<> ExecuteAsync() override;
    const char* SceneToLoad() const;
    bool IsAlreadyThere() const;
    Task<Guid> SaveTeam();

    FtueService& _ftueService;
    IUiService& _uiService;
    ISceneService& _scenes;
    GlobalStateService& _globalState;
    LabyrinthService& _labyrinth;
    const IIslandService& _islands;
    const TeamService& _teams;
    const Gateway::ApiGatewayClient& _gateway;
};

/// The topmost screen stays over the change: show a loading overlay first.
class FtueForceGoToMainBehaviour : public FtueAsyncBehaviourBase {
public:
    FtueForceGoToMainBehaviour(FtueService& ftueService, IUiService& uiService, ISceneService& scenes,
                               GlobalStateService& globalState)
        : FtueAsyncBehaviourBase({FtueStepBehaviourType::ForceGoToMain}), _ftueService(ftueService),
          _uiService(uiService), _scenes(scenes), _globalState(globalState) {}

private:
    Task<> ExecuteAsync() override;

    FtueService& _ftueService;
    IUiService& _uiService;
    ISceneService& _scenes;
    GlobalStateService& _globalState;
};

/// Unlike the other jumps, it offers the next behaviour at once.
class FtueForceGoToFtueLabyrinthBehaviour : public FtueAsyncBehaviourBase {
public:
    FtueForceGoToFtueLabyrinthBehaviour(IUiService& uiService, ISceneService& scenes)
        : FtueAsyncBehaviourBase({FtueStepBehaviourType::ForceGoToFtueLabyrinth}), _uiService(uiService),
          _scenes(scenes) {}

private:
    Task<> ExecuteAsync() override;

    IUiService& _uiService;
    ISceneService& _scenes;
};

} // namespace Korvane::Client
