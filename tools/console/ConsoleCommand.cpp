#include "tools/console/ConsoleCommand.h"
#include "client/foundation/log/ILog.h"
#include <fmt/format.h>

namespace Korvane::Tools {

std::optional<std::size_t> ChosenIndex(const IConsoleCommand& command, const CommandParams& params,
                                       std::size_t optionCount) {
    const int* index = params.empty() ? nullptr : std::any_cast<int>(&params.front());
    if (index && *index >= 0 && std::size_t(*index) < optionCount) return *index;
    Client::Log::Instance().Warning(fmt::format("[Console] \"{}\" was not run: the choice is none of its {} options.",
                                                command.Name(), optionCount));
    return {};
}

} // namespace Korvane::Tools
