#pragma once
#include "client/tutorial/FtueBehaviour.h"

/// Tutorial behaviours that act on the map.
namespace Korvane::Client {
class ILabyrinthLoader;
class LabyrinthService;
class TeamService;
struct GlobalStateService;

/// Adds the island scene named by `CampaignId` at `Position` and `Rotation`, without its cameras.
class FtueLoadIslandBehaviour : public FtueAsyncBehaviourBase {
public:
    explicit FtueLoadIslandBehaviour(ILabyrinthLoader& loader)
        : FtueAsyncBehaviourBase({FtueStepBehaviourType::LoadIsland}), _loader(loader) {}

private:
    Task<> ExecuteAsync() override;

    ILabyrinthLoader& _loader;
};

/// Chooses the dungeon and the team, as a tap on the dungeon's place does.
class FtueSetNextBattleDataBehaviour : public FtueAsyncBehaviourBase {
public:
    FtueSetNextBattleDataBehaviour(GlobalStateService& globalState, LabyrinthService& labyrinth,
                                   const TeamService& teams)
        : FtueAsyncBehaviourBase({FtueStepBehaviourType::SetNextBattleData}), _globalState(globalState),
          _labyrinth(labyrinth), _teams(teams) {}

private:
    Task<> ExecuteAsync() override;

    GlobalStateService& _globalState;
    LabyrinthService& _labyrinth;
    const TeamService& _teams;
};

/// An empty `IslandId` is the home view.
class FtueSetCurrentIslandOnLabyrinthBehaviour : public FtueBehaviourBase {
public:
    explicit FtueSetCurrentIslandOnLabyrinthBehaviour(LabyrinthService& labyrinth)
        : FtueBehaviourBase({FtueStepBehaviourType::SetCurrentIslandOnLabyrinth}), _labyrinth(labyrinth) {}

private:
    void OnExecute() override;

    LabyrinthService& _labyrinth;
};

/// Plays the sequence that opens the island `CampaignId`.
class FtueForceUnlockIslandAnimationBehaviour : public FtueBehaviourBase {
public:
    explicit FtueForceUnlockIslandAnimationBehaviour(LabyrinthService& labyrinth)
        : FtueBehaviourBase({FtueStepBehaviourType::ForceUnlockIslandAnimation}), _labyrinth(labyrinth) {}

private:
    void OnExecute() override;

    Subscription _animationEnded;
    LabyrinthService& _labyrinth;
};

} // namespace Korvane::Client
