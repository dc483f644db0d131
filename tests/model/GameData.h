#pragma once
#include "common/data/BlueprintRepository.h"
#include "common/data/ConfigHandler.h"
#include "common/tasks/Clock.h"

namespace Common {

/// A repository of game data given as a JSON array.
template <class T, class TId = std::string> class GameData : public CachedBlueprintRepository<T, TId> {
public:
    explicit GameData(std::string list)
        : CachedBlueprintRepository<T, TId>(
              [list = std::move(list)](auto& content) { content.Upsert(json::parse(list)); }) {}
};

/// Freezes the global clock at a UTC time.
struct FrozenTime {
    explicit FrozenTime(const std::string& time) : clock(DateTime::Parse(time)), scope(clock) {}
    const ManualClock clock;
    const ClockScope scope;
};

} // namespace Common
