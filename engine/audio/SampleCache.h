#pragma once
#include "engine/audio/Mixer.h"
#include "engine/audio/Sound.h"
#include <condition_variable>
#include <deque>
#include <map>
#include <thread>

namespace Engine {

/// The samples of sounds that play or may soon do. One thread synthesizes them, at a lower priority than pictures have.
/// Above the limit, loops that are not playing go.
class SampleCache {
public:
    static constexpr std::size_t MemoryLimit = 34'000'000; // bytes

    SampleCache();
    /// Synthesizes the sound in its turn, unless it is there.
    void Prepare(const std::shared_ptr<const Sound>& sound);
    /// Null until the sound is ready, which it is sooner than those that are only prepared.
    std::shared_ptr<const Samples> Find(const std::shared_ptr<const Sound>& sound);
    void WaitUntilReady();
    std::size_t bytes() const;

private:
    void Work(std::stop_token stop);
    void Add(const std::shared_ptr<const Sound>& sound, std::shared_ptr<const Samples> samples);

    mutable std::mutex _mutex;
    std::condition_variable_any _changed;
    std::map<std::shared_ptr<const Sound>, std::shared_ptr<const Samples>> _samples; // null until they are ready
    std::deque<std::shared_ptr<const Sound>> _waiting;
    std::size_t _bytes = 0;
    std::jthread _thread; // declared last, so stopped first
};

} // namespace Engine
