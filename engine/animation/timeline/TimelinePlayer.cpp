#include "engine/animation/timeline/TimelinePlayer.h"
#include "engine/animation/timeline/ClipPlayback.h"
#include "engine/frame/World.h"

namespace Engine {

struct TimelinePlayers {
    std::vector<Ref<TimelinePlayer>> playing;
    int step = 0;
};

/// The state of one playback.
struct TimelinePlayer::Playback {
    std::shared_ptr<const Timeline> timeline;
    ClipPlayback clips;
    std::vector<std::pair<AnimatedValue, const Keyframes*>> fields;
    bool driven; // advanced by the caller, not by the frame
    int step;    // the animation step in which it was started; it first advances in the next
    bool started = false;

    void GoTo(double time, bool holdAtEnd) {
        for (const auto& [field, keys] : fields)
            if (!clips.finished()) field.Sample(*keys, time); // a field may deactivate the player
        clips.GoTo(time, holdAtEnd);
    }
};

void TimelinePlayer::Begin(bool driven) {
    static const auto empty = std::make_shared<const Timeline>();
    if (const auto before = std::exchange(_playback, nullptr)) before->clips.End();
    auto& players = World::Get().Singleton<TimelinePlayers>();
    // Something may still be played in the frame in which the object was destroyed, when its children can't be found.
    const auto& played = timeline && !object().destroyed() ? timeline : empty;
    auto playback = std::make_shared<Playback>(
        played,
        ClipPlayback(played, time, [&](const Track& track) { return ClipContext{object(), Bound(track), bindings}; }),
        decltype(Playback::fields)(), driven, players.step);
    for (const auto& track : played->tracks)
        for (const auto& field : track->fields)
            CatchAndLog(played->name,
                        [&] { playback->fields.emplace_back(AnimatedValue(field, *Bound(*track)), &field.keys); });
    _playback = std::move(playback);
    const Ref<TimelinePlayer> self(*this);
    if (std::ranges::find(players.playing, self) == players.playing.end()) players.playing.push_back(self);
}

void TimelinePlayer::Play() { Begin(false); }
void TimelinePlayer::PlayDriven() { Begin(true); }

void TimelinePlayer::Play(std::shared_ptr<const Timeline> other) {
    timeline = std::move(other);
    time = 0;
    Play();
}

void TimelinePlayer::Play(std::string_view name, double from) {
    const auto found = std::ranges::find(animations, name, &Timeline::name);
    if (found == animations.end()) return;
    timeline = *found;
    time = from;
    Play();
}

bool TimelinePlayer::IsPlaying(std::string_view name) const { return _playback && _playback->timeline->name == name; }

void TimelinePlayer::Stop() {
    const auto playback = std::exchange(_playback, nullptr);
    if (!playback) return;
    time = 0;
    playback->clips.End();
    Stopped(*this);
}

void TimelinePlayer::Created() {
    if (playWhenCreated && !playing()) Play();
}

void TimelinePlayer::Advance(double seconds) {
    const auto playback = _playback;
    if (!playback) return;
    const double length = playback->timeline->length;
    if (length <= 0 || (!running() && wrap == Wrap::None)) return Stop();
    if (!running()) return;
    if (std::exchange(playback->started, true)) time += seconds; // the first step samples the start time
    if (time < 0) time = wrap == Wrap::Loop ? length + std::fmod(time, length) : 0;
    playback->GoTo(std::min(time, length), wrap == Wrap::Hold);
    if (time < length || playback->clips.finished()) return;
    if (wrap == Wrap::None) return Stop();
    if (wrap == Wrap::Hold) return void(time = length);
    time = std::fmod(time, length);
    playback->clips.Rewind();
    playback->GoTo(time, false);
}

void TimelinePlayer::AdvanceAll(World& world) {
    auto& [playing, step] = world.Singleton<TimelinePlayers>();
    ++step;
    for (std::size_t i = 0, count = playing.size(); i < count; ++i) {
        const auto player = playing[i];
        const auto* playback = player && !player->object().destroyed() ? player->_playback.get() : nullptr;
        if (playback && !playback->driven && playback->step != step) player->Advance(world.deltaTime * player->speed);
    }
    std::erase_if(playing, [](const auto& player) { return !player || !player->playing(); });
}

void TimelinePlayer::Apply(const Timeline& source, double atTime) {
    for (const auto& track : source.tracks)
        for (const auto& field : track->fields)
            CatchAndLog(source.name, [&] { AnimatedValue(field, *Bound(*track)).Sample(field.keys, atTime); });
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
