#include "model/events/Event.h"

namespace Korvane::Model {

std::vector<std::shared_ptr<const EventInstance>>
EventInstanceHelper::Ongoing(std::vector<std::shared_ptr<const EventInstance>> runs, DateTime now) {
    std::erase_if(runs, [&](const auto& run) { return now < run->Start || now >= run->End; });
    return runs;
}

} // namespace Korvane::Model
