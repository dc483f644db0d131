#include "engine/audio/SampleCache.h"
#include <algorithm>
#include <limits>
#include <unistd.h>

namespace Engine {

static std::size_t SizeOf(const Samples& samples) { return samples.values.size() * sizeof(samples.values[0]); }

/// Keeps one channel of a sound that is the same on both sides.
static Samples Synthesize(const Sound& sound) {
    auto stereo = sound.Render(sound.halfRate ? Mixer::Rate / 2 : Mixer::Rate);
    std::vector<std::int16_t> left;
    left.reserve(stereo.size() / 2);
    for (std::size_t i = 0; i < stereo.size(); i += 2) {
        if (stereo[i] != stereo[i + 1]) return {std::move(stereo), false, sound.halfRate};
        left.push_back(stereo[i]);
    }
    return {std::move(left), true, sound.halfRate};
}

SampleCache::SampleCache() : _thread([this](std::stop_token stop) { Work(stop); }) {}

void SampleCache::Prepare(const std::shared_ptr<const Sound>& sound) {
    const std::lock_guard lock(_mutex);
    if (!_samples.try_emplace(sound).second) return;
    _waiting.push_back(sound);
    _changed.notify_all();
}

std::shared_ptr<const Samples> SampleCache::Find(const std::shared_ptr<const Sound>& sound) {
    const std::lock_guard lock(_mutex);
    const auto [found, isNew] = _samples.try_emplace(sound);
    if (isNew || std::erase(_waiting, sound) > 0) {
        _waiting.push_front(sound);
        _changed.notify_all();
    }
    return found->second;
}

void SampleCache::WaitUntilReady() {
    std::unique_lock lock(_mutex);
    _changed.wait(lock, [this] {
        return std::ranges::all_of(_samples, [](const auto& each) { return each.second != nullptr; });
    });
}

std::size_t SampleCache::bytes() const {
    const std::lock_guard lock(_mutex);
    return _bytes;
}

void SampleCache::Work(std::stop_token stop) {
    std::ignore = nice(15); // applies to this thread alone
    std::unique_lock lock(_mutex);
    while (_changed.wait(lock, stop, [this] { return !_waiting.empty(); }) && !stop.stop_requested()) {
        const auto sound = _waiting.front();
        _waiting.pop_front();
        lock.unlock();
        auto samples = std::make_shared<const Samples>(Synthesize(*sound));
        lock.lock();
        Add(sound, std::move(samples));
        _changed.notify_all();
    }
}

void SampleCache::Add(const std::shared_ptr<const Sound>& sound, std::shared_ptr<const Samples> samples) {
    _bytes += SizeOf(*samples);
    // The longest take longest to synthesize again, so they go last.
    const auto rank = [](const auto& each) {
        const bool mayGo = each.first->loops && each.second.use_count() == 1;
        return mayGo ? each.second->length() : std::numeric_limits<std::size_t>::max();
    };
    while (_bytes > MemoryLimit) {
        const auto next = std::ranges::min_element(_samples, {}, rank);
        if (rank(*next) == std::numeric_limits<std::size_t>::max()) break;
        _bytes -= SizeOf(*next->second);
        _samples.erase(next);
    }
    _samples[sound] = std::move(samples);
}

} // namespace Engine
