#include "engine/animation/TimelinePlayer.h"
#include "engine/animation/ClipRun.h"
#include "engine/frame/World.h"

namespace Engine {

struct TimelinePlayers {
    std::vector<Ref<TimelinePlayer>> playing;
    int step = 0;
};

/// One play, from `Play` until it is over.
struct TimelinePlayer::Run {
    std::shared_ptr<const Timeline> timeline;
    ClipRun clips;
    std::vector<std::pair<AnimatedValue, const Keys*>> fields;
    bool led; // by somebody who has a time of his own
    int step; // of the animations, in which it was played: it begins with the next one
    bool begun = false;

    void GoTo(double time, bool stays) {
        for (const auto& [field, keys] : fields)
            if (!clips.over()) field.Follow(*keys, time); // one of them may switch the player off
        clips.GoTo(time, stays);
    }
};

void TimelinePlayer::Begin(bool led) {
    static const auto nothing = std::make_shared<const Timeline>();
    if (const auto before = std::exchange(_run, nullptr)) before->clips.End();
    auto& players = World::Get().Part<TimelinePlayers>();
    const auto& played = timeline ? timeline : nothing;
    auto run = std::make_shared<Run>(
        played,
        ClipRun(played, time, [&](const Track& track) { return ClipContext{object(), Bound(track), bindings}; }),
        decltype(Run::fields)(), led, players.step);
    for (const auto& track : played->tracks)
        for (const auto& field : track->fields)
            Guard(played->name, [&] { run->fields.emplace_back(AnimatedValue(field, *Bound(*track)), &field.keys); });
    _run = std::move(run);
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
    run->clips.End();
    Stopped(*this);
}

void TimelinePlayer::Created() {
    if (playWhenCreated && !playing()) Play();
}

void TimelinePlayer::Advance(double seconds) {
    const auto run = _run;
    if (!run) return;
    const double length = run->timeline->length;
    if (length <= 0 || (!running() && wrap == Wrap::None)) return Stop();
    if (!running()) return;
    if (std::exchange(run->begun, true)) time += seconds; // the first step shows the first picture
    const bool ends = time >= length;
    run->GoTo(std::min(time, length), wrap == Wrap::Hold);
    if (!ends || run->clips.over()) return;
    if (wrap == Wrap::None) return Stop();
    if (wrap == Wrap::Hold) return void(time = length);
    time = std::fmod(time, length);
    run->clips.Rewind();
    run->GoTo(time, false);
}

void TimelinePlayer::AdvanceAll(World& world) {
    auto& [playing, step] = world.Part<TimelinePlayers>();
    ++step;
    for (std::size_t i = 0, count = playing.size(); i < count; ++i) {
        const auto player = playing[i];
        const auto* run = player && !player->object().destroyed() ? player->_run.get() : nullptr;
        if (run && !run->led && run->step != step) player->Advance(world.deltaTime * player->speed);
    }
    std::erase_if(playing, [](const auto& player) { return !player || !player->playing(); });
}

void TimelinePlayer::Apply(const Timeline& shown, double moment) {
    for (const auto& track : shown.tracks)
        for (const auto& field : track->fields)
            Guard(shown.name, [&] { AnimatedValue(field, *Bound(*track)).Follow(field.keys, moment); });
}

void TimelinePlayer::Bind(const Track& track, const Ref<SceneObject>& bound) {
    std::erase_if(_bound, [&](const auto& known) { return known.first == &track; });
    _bound.emplace_back(&track, bound);
}

Ref<SceneObject> TimelinePlayer::Bound(const Track& track) const {
    for (const auto& [known, bound] : _bound)
        if (known == &track && bound) return bound;
    const auto* named = bindings.Get(track.name);
    return named && *named ? *named : object();
}

} // namespace Engine
