#include "engine/animation/timeline/ClipPlayback.h"

namespace Engine {

ClipPlayback::ClipPlayback(std::shared_ptr<const Timeline> timeline, double from,
                           const std::function<ClipContext(const Track&)>& context)
    : _timeline(std::move(timeline)) {
    for (const auto& track : _timeline->tracks)
        for (const auto& clip : track->clips) {
            if (clip.start < from && clip.end() <= from) continue;
            CatchAndLog(_timeline->name, [&] {
                auto& created = _clips.emplace_back(&clip, clip.asset->Make(context(*track)));
                for (const auto& [name, keys] : clip.curves)
                    created.fields.push_back(&*std::ranges::find(clip.asset->Fields(), name, &AnimatableField::name));
            });
        }
    std::ranges::stable_sort(_clips, {}, [](const Clip& clip) { return clip.authored->start; });
}

void ClipPlayback::GoTo(double time, bool holdAtEnd) {
    for (auto& clip : _clips) {
        if (_finished) return;
        if (clip.stage != Stage::Done && time >= clip.authored->start) Advance(clip, time, holdAtEnd);
    }
}

void ClipPlayback::Advance(Clip& clip, double time, bool holdAtEnd) {
    const auto& [start, duration, asset, curves] = *clip.authored;
    auto& behaviour = *clip.behaviour;
    if (clip.stage == Stage::Pending) {
        clip.stage = Stage::Active;
        CatchAndLog(_timeline->name, [&] { behaviour.Started(); });
        if (_finished) return;
    }
    const double at = std::min(time - start, duration);
    auto field = clip.fields.begin();
    for (const auto& [name, keys] : curves) {
        keys.Write(at, reinterpret_cast<char*>(&behaviour) + (*field)->offset, (*field)->codec);
        ++field;
    }
    CatchAndLog(_timeline->name, [&] { behaviour.Updated(at, clip.authored->duration); });
    const double end = start + duration;
    if (!_finished && time >= end && !(holdAtEnd && end >= _timeline->length)) Exit(clip);
}

void ClipPlayback::Exit(Clip& clip) {
    if (std::exchange(clip.stage, Stage::Done) == Stage::Active)
        CatchAndLog(_timeline->name, [&] { clip.behaviour->Exited(); });
}

void ClipPlayback::Rewind() {
    for (auto& clip : _clips) {
        if (_finished) return;
        Exit(clip);
        clip.stage = Stage::Pending;
    }
}

void ClipPlayback::End() {
    if (std::exchange(_finished, true)) return;
    for (auto& clip : _clips) {
        Exit(clip);
        CatchAndLog(_timeline->name, [&] { clip.behaviour->Ended(); });
    }
}

} // namespace Engine
