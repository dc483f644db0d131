#include "engine/animation/ClipRun.h"

namespace Engine {

ClipRun::ClipRun(std::shared_ptr<const Timeline> timeline, double from,
                 const std::function<ClipContext(const Track&)>& context)
    : _timeline(std::move(timeline)) {
    for (const auto& track : _timeline->tracks)
        for (const auto& clip : track->clips) {
            if (clip.start < from && clip.end() <= from) continue;
            Guard(_timeline->name, [&] {
                auto& made = _clips.emplace_back(&clip, clip.asset->Make(context(*track)));
                for (const auto& [name, keys] : clip.curves)
                    made.fields.push_back(&*std::ranges::find(clip.asset->Fields(), name, &NumberField::name));
            });
        }
    std::ranges::stable_sort(_clips, {}, [](const Clip& clip) { return clip.authored->start; });
}

void ClipRun::GoTo(double time, bool stays) {
    for (auto& clip : _clips) {
        if (_over) return;
        if (clip.stage != Stage::Passed && time >= clip.authored->start) Advance(clip, time, stays);
    }
}

void ClipRun::Advance(Clip& clip, double time, bool stays) {
    const auto& [start, duration, asset, curves] = *clip.authored;
    auto& behaviour = *clip.behaviour;
    if (clip.stage == Stage::Ahead) {
        clip.stage = Stage::Inside;
        Guard(_timeline->name, [&] { behaviour.Started(); });
        if (_over) return;
    }
    const double at = std::min(time - start, duration);
    auto field = clip.fields.begin();
    for (const auto& [name, keys] : curves) {
        keys.Write(at, reinterpret_cast<char*>(&behaviour) + (*field)->offset, (*field)->numbers);
        ++field;
    }
    Guard(_timeline->name, [&] { behaviour.Updated(at, clip.authored->duration); });
    const double end = start + duration;
    if (!_over && time >= end && !(stays && end >= _timeline->length)) Leave(clip);
}

void ClipRun::Leave(Clip& clip) {
    if (std::exchange(clip.stage, Stage::Passed) == Stage::Inside)
        Guard(_timeline->name, [&] { clip.behaviour->Left(); });
}

void ClipRun::Rewind() {
    for (auto& clip : _clips) {
        if (_over) return;
        Leave(clip);
        clip.stage = Stage::Ahead;
    }
}

void ClipRun::End() {
    if (std::exchange(_over, true)) return;
    for (auto& clip : _clips) {
        Leave(clip);
        Guard(_timeline->name, [&] { clip.behaviour->Ended(); });
    }
}

} // namespace Engine
