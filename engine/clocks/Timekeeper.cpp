#include "engine/clocks/Timekeeper.h"
#include "engine/clocks/ClockTimeline.h"
#include "engine/frame/World.h"

namespace Engine {

// ---- GlobalClock

void GlobalClock::Register(ClockTimeline& timeline) {
    _timelines.push_back(timeline);
    timeline.RunAt(localTimeScale);
}

void GlobalClock::Unregister(ClockTimeline& timeline) {
    if (std::erase(_timelines, Ref<ClockTimeline>(timeline))) timeline.RunAt(1);
}

void GlobalClock::Advance(float seconds) {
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

// ---- ClockTimeline

void ClockTimeline::Created() { Timekeeper::Get().Clock(clock).Register(*this); }

void ClockTimeline::RunAt(float scale) {
    if (animator) animator->speed = scale;
    if (timelinePlayer) timelinePlayer->speed = scale;
    if (particleSystem) particleSystem->timeScale = scale;
}

} // namespace Engine
