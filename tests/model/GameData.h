#pragma once
#include "common/data/BlueprintRepository.h"
#include "common/data/ConfigHandler.h"
#include "common/tasks/Clock.h"

namespace Common {

/// Game data that a test writes down as a JSON list.
template <class T, class TId = std::string> class GameData : public LoadedBlueprints<T, TId> {
public:
    explicit GameData(std::string list)
        : LoadedBlueprints<T, TId>([list = std::move(list)](auto& content) { content.Put(json::parse(list)); }) {}
};

/// Time stands at a moment, in UTC.
struct At {
    explicit At(const std::string& time) : clock(DateTime::Parse(time)), scope(clock) {}
    const ManualClock clock;
    const ClockScope scope;
};

} // namespace Common
