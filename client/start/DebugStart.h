#pragma once
#include "client/foundation/scenes/DebugSceneContextProviderBase.h"

namespace Korvane::Client {

/// A singleton of the world. With a provider, the start-up loads this scene in place of the first one.
struct DebugStart {
    std::string Scene;
    Ref<DebugSceneContextProviderBase> Provider;
};

/// Marks all tutorial steps as done, unless the data folder already has tutorial progress. Call it before the start.
void MarkTutorialDone();

} // namespace Korvane::Client
