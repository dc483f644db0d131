#include "engine/clocks/Timekeeper.h"
#include "engine/clocks/TimelineWrapper.h"
#include "engine/frame/World.h"

namespace Engine {

// ---- ScaledClock

void ScaledClock::Register(TimelineWrapper& timeline) {
    _timelines.push_back(timeline);
    timeline.RunAt(localTimeScale);
}

void ScaledClock::Unregister(TimelineWrapper& timeline) {
    if (std::erase(_timelines, Ref<TimelineWrapper>(timeline))) timeline.RunAt(1);
}

void ScaledClock::Advance(float seconds) {
    deltaTime = seconds * localTimeScale;
    time += deltaTime;
    std::erase_if(_timelines, [](const auto& timeline) { return !timeline; });
    for (const auto& timeline : _timelines) timeline->RunAt(localTimeScale);
}

// ---- Timekeeper

struct LastTimekeeper {
    Ref<Timekeeper> it;
};

Timekeeper& Timekeeper::Get() { return *World::Get().Singleton<LastTimekeeper>().it; }

void Timekeeper::Created() {
    auto& world = World::Get();
    world.Singleton<LastTimekeeper>().it = *this;
    for (const auto& [key, scale] : clocks) _clocks.emplace(key, scale);
    Listen(world.Ticked, [this, &world] {
        for (auto& [key, clock] : _clocks) clock.Advance(world.deltaTime);
    });
}

GlobalClock& Timekeeper::Clock(const std::string& key) {
    if (const auto found = _clocks.find(key); found != _clocks.end()) return found->second;
    throw KeyNotFoundException("There is no clock \"" + key + "\".");
}

// ---- LocalClock

void LocalClock::Created() {
    Listen(World::Get().Ticked, [this] { Advance(World::Get().deltaTime); });
}

} // namespace Engine
