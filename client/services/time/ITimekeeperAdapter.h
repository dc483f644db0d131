#pragma once
#include "engine/clocks/Timekeeper.h"

namespace Korvane::Client {
using namespace Engine;

/// Finds the game's clocks by their ids.
class ITimekeeperAdapter {
public:
    virtual ~ITimekeeperAdapter() = default;

    /// Throws an ArgumentException for an empty id, a KeyNotFoundException for an unknown one.
    virtual GlobalClock& GetClock(const std::string& id) = 0;
    /// Drives all battle presentation.
    GlobalClock& GetCombatClock() { return GetClock("Combat"); }
    /// Drives the UI's timers.
    GlobalClock& GetDefaultClock() { return GetClock("Default"); }

    void SetTimeScale(const std::string& id, float timeScale) { GetClock(id).localTimeScale = timeScale; }
    void SetCombatTimeScale(float timeScale) { SetTimeScale("Combat", timeScale); }
    void NormalizeCombatTimeScale() { SetCombatTimeScale(1); }
};

class TimekeeperAdapter : public ITimekeeperAdapter {
public:
    explicit TimekeeperAdapter(Timekeeper& timekeeper) : _timekeeper(timekeeper) {}
    GlobalClock& GetClock(const std::string& id) override;

private:
    Timekeeper& _timekeeper;
};

} // namespace Korvane::Client
