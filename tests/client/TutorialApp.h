#pragma once
#include "client/services/tutorial/FtueService.h"
#include "tests/client/Game.h"

namespace Korvane::Client {

/// One run of the game with the tutorial switched on.
struct TutorialApp : App {
    /// Starts the game. `steps`, a JSON array as in "Ftue/FtueSteps", replaces the game's own script.
    void StartTutorial(const TempFolder& data, const Sandbox::LocalGateway& gateway, std::string_view steps = {});
    /// Whether the scene is loaded and no loading overlay covers it.
    static bool IsIn(const std::string& scene);
    /// Waits until the game is in the scene, and then for its opening animations.
    void WaitForScene(const std::string& scene, double openingSeconds = 0.6);

    static FtueService& tutorial() { return GetService<FtueService>(); }
    /// The id of the current step; empty when the tutorial is over.
    static std::string CurrentStep();
    /// The place of the current behaviour in its step.
    static std::ptrdiff_t CurrentIndex();
    static bool IsAt(FtueStepBehaviourType type);
    void WaitForBehaviour(FtueStepBehaviourType type);
};

/// A new installation and a gateway, for one run.
///
///     TEST_F(TutorialTest, Waits) {
///         Begin(R"([{ "Id": "pause", "BehaviourList": [{ "Type": "Wait" }, { "Type": "Dummy" }] }])");
///         WaitForBehaviour(FtueStepBehaviourType::Dummy);
///     }
struct TutorialTest : TutorialApp {
    TempFolder data;
    std::optional<Sandbox::LocalGateway> gateway;

    /// Starts the gateway and the game, and accepts the terms.
    void Begin(std::string_view steps = {}, Sandbox::NewPlayer player = {});
};

} // namespace Korvane::Client
