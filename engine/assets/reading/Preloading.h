#pragma once
#include "common/tasks/Task.h"
#include <string>

namespace Engine {

/// Whether this frame may build another template or asset. It may for a few milliseconds from the first question, and
/// always without a window. Loading that can wait asks before each file:
///
///     while (!HasLoadingTime()) co_await NextFrame();
bool HasLoadingTime();

/// Parses all content on a worker, so that no frame has to wait for the disk, and an update of the installed files
/// doesn't reach the open game.
Common::Task<> PreloadDocuments();
/// Builds all templates and assets of a content folder, a few in each frame. A file with a mistake is skipped: its
/// error is reported when it is used.
Common::Task<> PreloadContent(std::string folder);

} // namespace Engine
