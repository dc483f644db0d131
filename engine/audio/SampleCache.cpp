#include "engine/audio/SampleCache.h"
#include <algorithm>
#include <unistd.h>

namespace Engine {

static std::size_t SizeOf(const Samples& samples) { return samples.size() * sizeof(samples[0]); }

SampleCache::SampleCache() : _thread([this](std::stop_token stop) { Work(stop); }) {}

void SampleCache::Prepare(const std::shared_ptr<const Sound>& sound) {
    const std::lock_guard lock(_mutex);
    if (!_entries.try_emplace(sound).second) return;
    _waiting.push_back(sound);
    _changed.notify_all();
}

std::shared_ptr<const Samples> SampleCache::Find(const std::shared_ptr<const Sound>& sound) {
    const std::lock_guard lock(_mutex);
    const auto [entry, isNew] = _entries.try_emplace(sound);
    entry->second.lastUse = ++_uses;
    if (isNew || std::erase(_waiting, sound) > 0) {
        _waiting.push_front(sound);
        _changed.notify_all();
    }
    return entry->second.samples;
}

void SampleCache::WaitUntilReady() {
    std::unique_lock lock(_mutex);
    _changed.wait(lock, [this] {
        return std::ranges::all_of(_entries, [](const auto& each) { return each.second.samples != nullptr; });
    });
}

std::size_t SampleCache::bytes() const {
    const std::lock_guard lock(_mutex);
    return _bytes;
}

void SampleCache::Work(std::stop_token stop) {
    std::ignore = nice(19); // applies to this thread alone
    std::unique_lock lock(_mutex);
    while (_changed.wait(lock, stop, [this] { return !_waiting.empty(); }) && !stop.stop_requested()) {
        const auto sound = _waiting.front();
        _waiting.pop_front();
        lock.unlock();
        auto samples = std::make_shared<const Samples>(sound->Render(Mixer::Rate));
        lock.lock();
        Add(sound, std::move(samples));
        _changed.notify_all();
    }
}

void SampleCache::Add(const std::shared_ptr<const Sound>& sound, std::shared_ptr<const Samples> samples) {
    _bytes += SizeOf(*samples);
    while (_bytes > MemoryLimit) {
        const auto rank = [](const auto& each) {
            const bool plays = each.second.samples.use_count() != 1;
            return std::tuple(plays || !each.first->loops, each.second.lastUse);
        };
        const auto oldest = std::ranges::min_element(_entries, {}, rank);
        if (std::get<0>(rank(*oldest))) break;
        _bytes -= SizeOf(*oldest->second.samples);
        _entries.erase(oldest);
    }
    _entries[sound].samples = std::move(samples);
}

} // namespace Engine
