#pragma once

namespace Korvane::Tools {

void RegisterTestRoom();

} // namespace Korvane::Tools
