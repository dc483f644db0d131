#pragma once
#include "client/combat/environment/EnvironmentLoader.h"
#include "client/combat/scene/DungeonSettings.h"
#include "engine/animation/Tween.h"

namespace Korvane::Client {

/// Moves a battle from one of its environments to the next.
class EnvironmentPresentation {
public:
    EnvironmentPresentation(const EnvironmentLoader& loader, Ref<DungeonSettings> dungeonSettings)
        : _loader(loader), _dungeonSettings(std::move(dungeonSettings)) {}

    /// Shows that environment alone, with the battle in its first room. Throws when it is not loaded or has no room;
    /// then nothing has changed.
    void SetRoom(const std::string& environmentId);
    /// The heroes' places run on, with all who stand there. They are back at the end of the run, or with the next room.
    void RunPlayerSpawnPoints();

private:
    const EnvironmentLoader& _loader;
    const Ref<DungeonSettings> _dungeonSettings;
    Ref<EnvironmentSettings> _environment; // the one that is shown
    Tween _run;
};

} // namespace Korvane::Client
