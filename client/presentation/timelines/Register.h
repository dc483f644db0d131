#pragma once

namespace Korvane::Client {

/// Registers the tracks, clips and components that timelines are made of.
void RegisterTimelineToolkit();

} // namespace Korvane::Client
