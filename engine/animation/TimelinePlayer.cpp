#include "engine/animation/TimelinePlayer.h"
#include "engine/frame/World.h"

namespace Engine {

/// One play of a timeline, from `Play` until it is over. Any hook may end it: then nothing more is called.
class TimelinePlayer::Run {
public:
    Run(TimelinePlayer& player, bool led, int step) : led(led), step(step), _timeline(player.timeline) {
        if (!_timeline) return;
        for (const auto& track : _timeline->tracks) {
            for (const auto& field : track->fields)
                Guard(_timeline->name, [&] { _fields.emplace_back(Find(field, *player.Bound(*track)), &field.keys); });
            for (const auto& clip : track->clips)
                if (clip.start >= player.time || clip.end() > player.time)
                    Guard(_timeline->name, [&] { _clips.emplace_back(clip, clip.asset->Make(player, *track)); });
        }
        std::ranges::stable_sort(_clips, {}, [](const Clip& clip) { return clip.authored->start; });
    }

    double length() const { return _timeline ? _timeline->length : 0; }

    /// Everything up to that moment. What lasts to the end stays on the last picture.
    void GoTo(double time, bool stays) {
        for (const auto& [value, keys] : _fields) {
            if (over) return;
            value.Write(*keys, time);
        }
        for (auto& clip : _clips) {
            if (over) return;
            if (clip.stage != Stage::Passed && time >= clip.authored->start) Advance(clip, time, stays);
        }
    }

    /// Everything lies ahead again.
    void Rewind() {
        for (auto& clip : _clips) {
            Leave(clip);
            clip.stage = Stage::Ahead;
        }
    }

    void End() {
        over = true;
        for (auto& clip : _clips) {
            Leave(clip);
            Guard(_timeline->name, [&] { clip.behaviour->Ended(); });
        }
    }

    const bool led; // by somebody who has a time of his own
    const int step; // the step of the animations in which it was played: it begins with the next one
    bool begun = false, over = false;

private:
    enum class Stage { Ahead, Inside, Passed };
    struct Clip {
        const TimelineClip* authored;
        std::unique_ptr<ClipBehaviour> behaviour;
        std::vector<const NumberField*> fields; // one for each curve
        Stage stage = Stage::Ahead;

        Clip(const TimelineClip& clip, std::unique_ptr<ClipBehaviour> made)
            : authored(&clip), behaviour(std::move(made)) {
            for (const auto& [name, keys] : clip.curves)
                fields.push_back(&*std::ranges::find(clip.asset->Fields(), name, &NumberField::name));
        }
        void WriteCurves(double time) {
            auto field = fields.begin();
            for (const auto& [name, keys] : authored->curves) {
                keys.Write(time, reinterpret_cast<char*>(behaviour.get()) + (*field)->offset, (*field)->numbers);
                ++field;
            }
        }
    };

    void Advance(Clip& clip, double time, bool stays) {
        const auto& [start, duration, asset, curves] = *clip.authored;
        if (clip.stage == Stage::Ahead) {
            clip.stage = Stage::Inside;
            Guard(_timeline->name, [&] { clip.behaviour->Started(); });
            if (over) return;
        }
        const double at = std::min(time - start, duration);
        clip.WriteCurves(at);
        Guard(_timeline->name, [&, length = duration] { clip.behaviour->Updated(at, length); });
        const bool last = stays && clip.authored->end() >= length();
        if (!over && time >= clip.authored->end() && !last) Leave(clip);
    }

    void Leave(Clip& clip) {
        if (std::exchange(clip.stage, Stage::Passed) == Stage::Inside)
            Guard(_timeline->name, [&] { clip.behaviour->Left(); });
    }

    const std::shared_ptr<const Timeline> _timeline;
    std::vector<std::pair<AnimatedValue, const Keys*>> _fields;
    std::vector<Clip> _clips; // in order of their start
};

struct TimelinePlayers {
    std::vector<Ref<TimelinePlayer>> playing;
    int step = 0;
};

void TimelinePlayer::Begin(bool led) {
    auto& players = World::Get().Part<TimelinePlayers>();
    if (const auto before = std::exchange(_run, nullptr)) before->End();
    _run = std::make_shared<Run>(*this, led, players.step);
    const Ref<TimelinePlayer> self(*this);
    if (std::ranges::find(players.playing, self) == players.playing.end()) players.playing.push_back(self);
}

void TimelinePlayer::Play() { Begin(false); }
void TimelinePlayer::PlayLed() { Begin(true); }

void TimelinePlayer::Play(std::shared_ptr<const Timeline> other) {
    timeline = std::move(other);
    time = 0;
    Play();
}

void TimelinePlayer::Stop() {
    const auto run = std::exchange(_run, nullptr);
    if (!run) return;
    time = 0;
    run->End();
    Stopped(*this);
}

void TimelinePlayer::Created() {
    if (playWhenCreated && !playing()) Play();
}

void TimelinePlayer::Advance(double seconds) {
    const auto run = _run;
    if (!run) return;
    const double length = run->length();
    if (length <= 0 || (!running() && wrap == Wrap::None)) return Stop();
    if (!running()) return;
    if (std::exchange(run->begun, true)) time += seconds; // the first step shows the first picture
    const bool ends = time >= length;
    run->GoTo(std::min(time, length), wrap == Wrap::Hold);
    if (!ends || run->over) return;
    if (wrap == Wrap::None) return Stop();
    time = wrap == Wrap::Loop ? std::fmod(time, length) : length;
    if (wrap == Wrap::Hold) return;
    run->Rewind();
    if (!run->over) run->GoTo(time, false);
}

void TimelinePlayer::AdvanceAll(World& world) {
    auto& players = world.Part<TimelinePlayers>();
    ++players.step;
    for (std::size_t i = 0, count = players.playing.size(); i < count; ++i) {
        const auto player = players.playing[i];
        if (player && player->_run && player->_run->step != players.step && !player->_run->led &&
            !player->object().destroyed())
            player->Advance(world.deltaTime * player->speed);
    }
    std::erase_if(players.playing, [](const auto& player) { return !player || !player->playing(); });
}

// ---- without playing

void TimelinePlayer::Apply(const Timeline& shown, double moment) {
    for (const auto& track : shown.tracks)
        for (const auto& field : track->fields)
            Guard(shown.name, [&] { Find(field, *Bound(*track)).Write(field.keys, moment); });
}

void TimelinePlayer::Bind(const Track& track, const Ref<SceneObject>& bound) {
    const auto known = std::ranges::find(_bound, &track, &std::pair<const Track*, Ref<SceneObject>>::first);
    (known == _bound.end() ? _bound.emplace_back(&track, nullptr) : *known).second = bound;
}

Ref<SceneObject> TimelinePlayer::Bound(const Track& track) const {
    for (const auto& [known, bound] : _bound)
        if (known == &track && bound) return bound;
    const auto* named = bindings.Get(track.name);
    return named && *named ? *named : object();
}

} // namespace Engine
