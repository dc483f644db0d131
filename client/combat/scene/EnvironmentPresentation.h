#pragma once
#include "client/combat/scene/DungeonSettings.h"
#include "client/presentation/environment/EnvironmentLoader.h"
#include "engine/animation/tween/Tween.h"

namespace Korvane::Client {

/// Moves a battle from one of its environments to the next.
class EnvironmentPresentation : public CoroutineOwner {
public:
    EnvironmentPresentation(EnvironmentLoader& loader, Ref<DungeonSettings> dungeonSettings)
        : _loader(loader), _dungeonSettings(std::move(dungeonSettings)) {}

    /// Loads the environments and moves the battle into the default one, or else the first.
    Task<> LoadAsync(std::vector<std::string> environmentIds, std::string defaultEnvironmentId = "");
    /// Shows only that environment and moves the battle into its first room. Throws without changing anything if it is
    /// not loaded or has no room.
    void SetRoom(const std::string& environmentId);
    /// Deactivates the environment that is shown, and the battle in it, until the next `SetRoom`.
    void Hide();
    /// Moves the player spawn points, and the heroes on them, forward. They are reset when the tween ends or the room
    /// changes.
    void RunPlayerSpawnPoints();

    // ---- where a landing begins and ends
    const std::vector<Ref<SceneObject>>& GetStartLocators() const {
        return _dungeonSettings->StartLandingSkillLocators->Locators;
    }
    const std::vector<Ref<SceneObject>>& GetEndLocators() const {
        return _dungeonSettings->EndLandingSkillLocators->Locators;
    }

private:
    EnvironmentLoader& _loader;
    const Ref<DungeonSettings> _dungeonSettings;
    std::string _environmentId; // of the one that is shown
    Tween _runTween;
};

} // namespace Korvane::Client
