#pragma once

namespace Korvane {

/// Writes each bundle of `content/` as an archive into the folder from which the local and remote asset sources read.
void PackBundles();

} // namespace Korvane
