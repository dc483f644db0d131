#pragma once
#include "engine/animation/timeline/Keyframes.h"
#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

/// A clip's runtime behaviour. A new one is created for each playback.
class ClipBehaviour {
public:
    /// 1 inside the clip, 0 outside, in between during an ease or a cross-fade. Set before each `Updated`.
    float weight = 0;

    virtual ~ClipBehaviour() = default;
    /// Called once when the time reaches the clip, even if one long frame skips all of it.
    virtual void Started() {}
    /// Called every frame after the clip's curves are applied. The last call is at the clip's exact end.
    virtual void Updated([[maybe_unused]] double time, [[maybe_unused]] double duration) {}
    /// The clip has ended, or the playback stopped inside it. Only called after `Started`.
    virtual void Exited() {}
    /// The playback has ended, whether or not the clip was reached.
    virtual void Ended() {}
    BOOST_DESCRIBE_CLASS(ClipBehaviour, (), (), (), ())
};

/// A clip's named reference to an object, resolved through the player's bindings.
template <class T = SceneObject> struct Exposed {
    std::string name;
};

using Bindings = OrderedMap<std::string, Ref<SceneObject>>;

/// What a clip's behaviour is created for. Valid only during `Make`.
struct ClipContext {
    SceneObject& owner;     // has the player or animator
    Ref<SceneObject> bound; // to the clip's track
    const Bindings& bindings;

    /// Absent when nothing is bound to the name.
    template <class T> Ref<T> Resolve(const Exposed<T>& exposed) const {
        const auto* object = bindings.Get(exposed.name);
        if (!object || !*object) return {};
        if constexpr (std::is_same_v<T, SceneObject>)
            return *object;
        else
            return (*object)->template Get<T>();
    }
};

/// The kind of object that a track expects to be bound to.
enum class TrackTarget { Object, Animator, CameraBrain };

/// A clip's authored data; creates its behaviour.
struct ClipAsset : Asset {
    /// Called for each playback, inside `Play`.
    virtual std::unique_ptr<ClipBehaviour> Make(const ClipContext& context) const = 0;
    /// The fields of its behaviour that the clip's curves can write.
    virtual std::span<const AnimatableField> Fields() const { return {}; }
    virtual TrackTarget Target() const { return TrackTarget::Object; }
    BOOST_DESCRIBE_CLASS(ClipAsset, (Asset), (), (), ())
};

/// A clip whose behaviour starts as a copy of an authored one.
template <class T> struct ClipAssetOf : ClipAsset {
    T behaviour;

    std::unique_ptr<ClipBehaviour> Make(const ClipContext& context) const override {
        auto copy = std::make_unique<T>(behaviour);
        Prepare(*copy, context);
        return copy;
    }
    std::span<const AnimatableField> Fields() const override {
        static const auto fields = AnimatableFieldsOf<T, ClipBehaviour>();
        return fields;
    }
    BOOST_DESCRIBE_CLASS(ClipAssetOf, (ClipAsset), (behaviour), (), ())

protected:
    virtual void Prepare(T&, const ClipContext&) const {}
};

struct TimelineClip {
    double start = 0, duration = 0;
    std::shared_ptr<const ClipAsset> asset;
    OrderedMap<std::string, Keyframes> curves; // of the behaviour's fields, in the clip's own time
    double easeIn = 0, easeOut = 0;            // seconds in which its weight rises and falls
    double end() const { return start + duration; }
    /// At a time of the timeline.
    float WeightAt(double time) const;
};
BOOST_DESCRIBE_STRUCT(TimelineClip, (), (start, duration, asset, curves, easeIn, easeOut))

/// Keyframes for one field of the track's object or a descendant.
struct AnimatedField {
    std::string target = ".";
    std::string field; // "alpha", "active" or "Image.color"
    Keyframes keys;
};
BOOST_DESCRIBE_STRUCT(AnimatedField, (), (target, field, keys))

/// Combines the clips of one track by their weights. A new one is created for each playback.
class TrackMixer {
public:
    struct Input {
        const TimelineClip& clip;
        ClipBehaviour& behaviour;
    };
    virtual ~TrackMixer() = default;
    /// Called every frame after the clips have run, outside all of them too. The inputs are in the track's order.
    virtual void Mix(double time, std::span<const Input> inputs) = 0;
    /// The playback has ended.
    virtual void Ended() {}
};

/// The animated fields and clips for one object: the one bound to the track, or else the player's own.
struct Track : Asset {
    static constexpr const char* Folder = "tracks/";
    std::vector<AnimatedField> fields;
    std::vector<TimelineClip> clips;
    TrackTarget Target() const;
    BOOST_DESCRIBE_CLASS(Track, (Asset), (fields, clips), (), ())
};

/// A track whose clips are combined by a mixer. Clips that overlap cross-fade.
struct MixerTrack : Track {
    /// Called for each playback, inside `Play`.
    virtual std::unique_ptr<TrackMixer> MakeMixer(const ClipContext& context) const = 0;
    void Loaded() override;
    BOOST_DESCRIBE_CLASS(MixerTrack, (Track), (), (), ())
};

struct Timeline : Asset {
    static constexpr const char* Folder = "timelines/";
    double length = 0; // default: up to the last key or the end of the last clip
    std::vector<std::shared_ptr<const Track>> tracks;
    void Loaded() override;
    BOOST_DESCRIBE_CLASS(Timeline, (Asset), (length, tracks), (), ())
};

/// An animated field resolved to its address, so that it is looked up only once.
class AnimatedValue {
public:
    /// Throws a ContentError when there is no such object or field.
    AnimatedValue(const AnimatedField& field, const SceneObject& root);
    FloatCodec::Value Read() const;
    /// Does nothing when its owner is gone.
    void Write(const FloatCodec::Value& value) const;
    void Sample(const Keyframes& keys, double time) const;

private:
    Ref<Tracked> _owner;
    void* _value = nullptr; // null: the object's active flag
    FloatCodec _codec = FloatCodecOf<bool>;
};

} // namespace Engine

namespace Common {

template <class T> struct JsonCodec<Engine::Exposed<T>> {
    static void Read(const json::value& from, Engine::Exposed<T>& to, const JsonLocation& location) {
        ReadJson(from, to.name, location);
    }
};

/// These report unknown names at load time.
template <> struct JsonCodec<Engine::AnimatedField> {
    static void Read(const json::value& from, Engine::AnimatedField& to, const JsonLocation& location);
};
template <> struct JsonCodec<Engine::TimelineClip> {
    static void Read(const json::value& from, Engine::TimelineClip& to, const JsonLocation& location);
};

} // namespace Common
