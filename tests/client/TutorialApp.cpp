#include "tests/client/TutorialApp.h"
#include "client/foundation/scenes/ISceneService.h"
#include "client/foundation/scenes/LoadingOverlays.h"
#include "client/start/CoreInstaller.h"
#include "engine/assets/Resources.h"
#include "engine/assets/Types.h"
#include "tests/common/GameDataScope.h"

namespace Korvane::Client {

void TutorialApp::StartTutorial(const TempFolder& data, const Sandbox::LocalGateway& gateway, std::string_view steps) {
    playsTutorial = true;
    if (!steps.empty()) {
        RegisterClient();
        auto& script = Resources::Load<FtueSteps>("Ftue/FtueSteps")->Steps;
        script.clear();
        ReadJson(ParseJson("steps", steps), script, JsonLocation());
    }
    Start(data, gateway);
}

bool TutorialApp::IsIn(const std::string& scene) {
    return GetService<ISceneService>().IsSceneLoaded(scene) && !IsLoadingOverlayOpen(GetService<IUiService>());
}

void TutorialApp::WaitForScene(const std::string& scene, double openingSeconds) {
    WaitUntil(scene + " is seen", [&] { return IsIn(scene); });
    Wait(openingSeconds);
}

std::string TutorialApp::CurrentStep() {
    const auto* step = tutorial().GetCurrentStep();
    return step ? step->Id : "";
}

std::ptrdiff_t TutorialApp::CurrentIndex() {
    const auto* step = tutorial().GetCurrentStep();
    return step ? tutorial().GetCurrentStepBehaviour() - step->BehaviourList.data() : -1;
}

bool TutorialApp::IsAt(FtueStepBehaviourType type) {
    const auto* behaviour = tutorial().GetCurrentStepBehaviour();
    return behaviour && behaviour->Type == type;
}

void TutorialApp::WaitForBehaviour(FtueStepBehaviourType type) {
    WaitUntil("the tutorial is at " + std::string(NameOf(type)), [type] { return IsAt(type); });
}

void TutorialTest::Begin(std::string_view steps, Sandbox::NewPlayer player) {
    {
        std::optional<GameDataScope> gameData;
        if (steps.empty()) gameData.emplace(); // the game's own script is for the game's own heroes
        gateway.emplace(Sandbox::GatewayOptions{.seed = 1, .player = std::move(player)});
    }
    StartTutorial(data, *gateway, steps);
    AcceptTerms();
}

} // namespace Korvane::Client
