#include "engine/animation/timeline/ClipPlayback.h"

namespace Engine {

ClipPlayback::ClipPlayback(std::shared_ptr<const Timeline> timeline, double from,
                           const std::function<ClipContext(const Track&)>& context)
    : _timeline(std::move(timeline)), _time(from) {
    for (const auto& track : _timeline->tracks) AddTrack(*track, context(*track), from);
    std::ranges::stable_sort(_clips, {}, [](const Clip& clip) { return clip.authored->start; });
}

void ClipPlayback::AddTrack(const Track& track, const ClipContext& context, double from) {
    std::vector<TrackMixer::Input> inputs;
    for (const auto& clip : track.clips)
        CatchAndLog(_timeline->name, [&] {
            auto& created = _clips.emplace_back(&clip, clip.asset->Make(context));
            for (const auto& [name, keys] : clip.curves)
                created.fields.push_back(&*std::ranges::find(clip.asset->Fields(), name, &AnimatableField::name));
            if (clip.start < from && clip.end() <= from) created.stage = Stage::Done;
            inputs.push_back({clip, *created.behaviour});
        });
    if (const auto* mixed = dynamic_cast<const MixerTrack*>(&track))
        CatchAndLog(_timeline->name, [&] { _mixers.emplace_back(mixed->MakeMixer(context), std::move(inputs)); });
}

void ClipPlayback::GoTo(double time, bool holdAtEnd) {
    if (time < std::exchange(_time, time)) JumpBack(time);
    for (auto& clip : _clips) {
        if (_finished) return;
        if (clip.stage != Stage::Done && time >= clip.authored->start) Advance(clip, time, holdAtEnd);
    }
    for (const auto& [mixer, inputs] : _mixers)
        if (!_finished) CatchAndLog(_timeline->name, [&] { mixer->Mix(time, inputs); });
}

void ClipPlayback::JumpBack(double time) {
    for (auto& clip : _clips) {
        if (_finished) return;
        if (time < clip.authored->start) Exit(clip);
        if (clip.stage == Stage::Done && time < clip.authored->end()) clip.stage = Stage::Pending;
    }
}

void ClipPlayback::Advance(Clip& clip, double time, bool holdAtEnd) {
    const auto& [start, duration, asset, curves, easeIn, easeOut] = *clip.authored;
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
    const double end = start + duration;
    behaviour.weight = clip.authored->WeightAt(std::min(time, end));
    CatchAndLog(_timeline->name, [&] { behaviour.Updated(at, clip.authored->duration); });
    if (!_finished && time >= end && !(holdAtEnd && end >= _timeline->length)) Exit(clip);
}

void ClipPlayback::Exit(Clip& clip) {
    clip.behaviour->weight = 0;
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
    for (const auto& each : _mixers) CatchAndLog(_timeline->name, [&] { each.mixer->Ended(); });
}

} // namespace Engine
