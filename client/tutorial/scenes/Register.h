#pragma once

namespace Korvane::Client {

/// Registers the components of the tutorial's scenes and of its story.
void RegisterTutorialScenes();

} // namespace Korvane::Client
