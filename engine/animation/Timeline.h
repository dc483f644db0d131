#pragma once
#include "engine/animation/Keys.h"
#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

/// What a clip does while its timeline plays. It is made for one play and gone with it.
class ClipBehaviour {
public:
    virtual ~ClipBehaviour() = default;
    /// Once, when the time has reached the clip, also when one long frame passes it whole.
    virtual void Started() {}
    /// Every frame from then on, after the clip's curves have written its fields; the last time at its exact end.
    virtual void Updated([[maybe_unused]] double time, [[maybe_unused]] double duration) {}
    /// Its end has passed, or the play is over before that. Never without `Started`.
    virtual void Left() {}
    /// The play is over, whether the clip was reached or not.
    virtual void Ended() {}
    BOOST_DESCRIBE_CLASS(ClipBehaviour, (), (), (), ())
};

/// In a clip: a name for an object that its player's bindings give.
template <class T = SceneObject> struct Exposed {
    std::string name;
};

using Bindings = OrderedMap<std::string, Ref<SceneObject>>;

/// For whom a clip's behaviour is made; good for the time of that call.
struct ClipContext {
    SceneObject& owner;     // carries the player or animator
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

/// What the object that is bound to a track is there for.
enum class TrackTarget { Object, Animator, CameraBrain };

/// What is authored on a clip.
struct ClipAsset : Asset {
    /// Called for each play, inside `Play`.
    virtual std::unique_ptr<ClipBehaviour> Make(const ClipContext& context) const = 0;
    /// The fields of its behaviour that the clip's curves can write.
    virtual std::span<const NumberField> Fields() const { return {}; }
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
    std::span<const NumberField> Fields() const override {
        static const auto fields = NumberFieldsOf<T, ClipBehaviour>();
        return fields;
    }
    BOOST_DESCRIBE_CLASS(ClipAssetOf, (ClipAsset), (behaviour), (), ())

protected:
    virtual void Prepare(T&, const ClipContext&) const {}
};

struct TimelineClip {
    double start = 0, duration = 0;
    std::shared_ptr<const ClipAsset> asset;
    OrderedMap<std::string, Keys> curves; // of the behaviour's fields, in the clip's own time
    double end() const { return start + duration; }
};
BOOST_DESCRIBE_STRUCT(TimelineClip, (), (start, duration, asset, curves))

/// A field over time, of an object below the track's own.
struct AnimatedField {
    std::string of = ".";
    std::string field; // "alpha", "active" or "Image.color"
    Keys keys;
};
BOOST_DESCRIBE_STRUCT(AnimatedField, (), (of, field, keys))

/// What a timeline does with one object: the one that its player binds to the track, or else the player's own.
struct Track : Asset {
    std::vector<AnimatedField> fields;
    std::vector<TimelineClip> clips;
    TrackTarget Target() const;
    BOOST_DESCRIBE_CLASS(Track, (Asset), (fields, clips), (), ())
};

struct Timeline : Asset {
    static constexpr const char* Folder = "timelines/";
    double length = 0; // left out: up to the last key or the end of the last clip
    std::vector<std::shared_ptr<const Track>> tracks;
    void Loaded() override;
    BOOST_DESCRIBE_CLASS(Timeline, (Asset), (length, tracks), (), ())
};

/// Where an animated field lies, found once for many frames.
class AnimatedValue {
public:
    /// Throws a ContentError when there is no such object or field.
    AnimatedValue(const AnimatedField& field, const SceneObject& root);
    Numbers::Value Read() const;
    /// Does nothing when its owner is gone.
    void Write(const Numbers::Value& value) const;
    void Follow(const Keys& keys, double time) const;

private:
    Ref<Tracked> _owner;
    void* _value = nullptr; // none: the switch of the object
    Numbers _numbers = NumbersOf<bool>;
};

} // namespace Engine

namespace Common {

template <class T> struct JsonCodec<Engine::Exposed<T>> {
    static void Read(const json::value& from, Engine::Exposed<T>& to, const Place& place) {
        ReadJson(from, to.name, place);
    }
};

/// These name what does not exist as soon as they are read.
template <> struct JsonCodec<Engine::AnimatedField> {
    static void Read(const json::value& from, Engine::AnimatedField& to, const Place& place);
};
template <> struct JsonCodec<Engine::TimelineClip> {
    static void Read(const json::value& from, Engine::TimelineClip& to, const Place& place);
};

} // namespace Common
