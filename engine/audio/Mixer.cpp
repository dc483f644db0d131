#include "engine/audio/Mixer.h"
#include <algorithm>

namespace Engine {

vec2 Limiter::Next(vec2 frame) {
    constexpr float Ceiling = 0.95f, SecondsToRecover = 0.4f;
    const float peak = std::max(std::abs(frame.x), std::abs(frame.y));
    if (peak > Ceiling) {
        _target = std::min(_target, Ceiling / peak);
        _step = std::max(_step, (_gain - _target) / _ahead.size());
        _hold = _ahead.size() + 1;
    }
    if (_hold > 0) {
        _gain = std::min(_gain, std::max(_target, _gain - _step));
        --_hold;
    } else {
        _gain = std::min(1.f, _gain + 1 / (SecondsToRecover * Mixer::Rate));
        _target = 1;
        _step = 0;
    }
    std::swap(frame, _ahead[_next]);
    _next = (_next + 1) % _ahead.size();
    return frame * _gain;
}

int Mixer::Add(Voice voice, int inStepWith) {
    const std::lock_guard lock(_mutex);
    for (const auto& other : _voices)
        if (other.id == inStepWith) voice.position = other.position;
    const vec2 heard = voice.position > 0 ? vec2(0) : voice.gain;
    _voices.push_back({std::move(voice), ++_lastId, heard});
    return _lastId;
}

void Mixer::Change(int id, vec2 gain, bool paused) {
    const std::lock_guard lock(_mutex);
    for (auto& voice : _voices)
        if (voice.id == id) voice.gain = gain, voice.paused = paused;
}

void Mixer::Remove(int id) {
    const std::lock_guard lock(_mutex);
    for (auto& voice : _voices) voice.removed |= voice.id == id;
}

void Mixer::Mix(std::span<vec2> block) {
    std::ranges::fill(block, vec2(0));
    {
        const std::lock_guard lock(_mutex);
        for (auto& voice : _voices) Add(block, voice);
        std::erase_if(_voices, [](const Playing& voice) { return voice.ended(); });
    }
    for (auto& frame : block) frame = _limiter.Next(frame);
}

void Mixer::Add(std::span<vec2> block, Playing& voice) {
    const vec2 gain = voice.paused || voice.removed ? vec2(0) : voice.gain;
    if (voice.paused && voice.heard == vec2(0)) return;
    const vec2 change = (gain - voice.heard) / float(block.size());
    const auto& samples = *voice.samples;
    const auto length = samples.length();
    const auto frameAt = [&](std::size_t at) {
        return samples.halfRate ? (samples.at(at / 2) + samples.at((at + 1) % length / 2)) / 2.f : samples.at(at);
    };
    std::size_t at = voice.loops ? voice.position % length : voice.position;
    for (auto& frame : block) {
        if (at >= length) {
            if (!voice.loops) break;
            at = 0;
        }
        voice.heard += change;
        frame += voice.heard * frameAt(at) / 32768.f;
        ++at;
    }
    voice.position += block.size();
    voice.heard = gain;
}

} // namespace Engine
