#include "client/start/DebugStart.h"
#include "client/foundation/state/LocalPersistentDataWrapper.h"
#include "client/services/tutorial/FtueService.h"
#include "engine/assets/Resources.h"

namespace Korvane::Client {

void MarkTutorialDone() {
    LocalPersistentDataWrapper files;
    if (files.TryLoad<FtueStepsCompleted>(FtueStepsCompleted::FileName)) return;
    FtueStepsCompleted done;
    const auto tutorial = Resources::Load<const FtueSteps>("Ftue/FtueSteps");
    for (const auto& step : tutorial->Steps) done.StepsCompleted.push_back(step.Id);
    files.Save(FtueStepsCompleted::FileName, done);
}

} // namespace Korvane::Client
