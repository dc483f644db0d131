#pragma once
#include "engine/scene/Color.h"
#include "engine/scene/Math.h"
#include "engine/scene/Ref.h"

namespace Engine {

// ---- what can be moved, besides plain fields such as `&Transform::scale`

/// One number of a field: `Part{&Transform::position, &vec3::y}`, `Part{&Image::color, &Color::a}`.
template <class T, class Value> struct Part {
    Value T::* field;
    float Value::* part;
};
/// What a pair of methods reads and writes: `Property{&Slider::value, &Slider::SetValue}`.
template <class Read, class Write> struct Property {
    Read read;
    Write write;
};

template <class T, class Value> Value ReadAt(const std::type_identity_t<T>& target, Value T::* field) {
    return target.*field;
}
template <class T, class Value> float ReadAt(const std::type_identity_t<T>& target, const Part<T, Value>& at) {
    return target.*at.field.*at.part;
}
template <class T, class R, class W> auto ReadAt(const T& target, const Property<R, W>& at) {
    return std::invoke(at.read, target);
}
template <class T, class Value>
void WriteAt(std::type_identity_t<T>& target, Value T::* field, const std::type_identity_t<Value>& value) {
    target.*field = value;
}
template <class T, class Value> void WriteAt(std::type_identity_t<T>& target, const Part<T, Value>& at, float value) {
    target.*at.field.*at.part = value;
}
template <class T, class R, class W, class Value>
void WriteAt(T& target, const Property<R, W>& at, const Value& value) {
    std::invoke(at.write, target, value);
}
template <class T, class At> using ValueAt = std::remove_cvref_t<decltype(ReadAt(std::declval<T&>(), At()))>;

/// The way between two values, which goes on beyond both of them.
template <class Value> Value Blend(const Value& from, const Value& to, float share) {
    return from + (to - from) * share;
}
Color Blend(const Color& from, const Color& to, float share);
quat Blend(const quat& from, const quat& to, float share); // the shorter way round

/// A value on its way to another one. It knows nothing of time: a tween moves it, or code that has a time of its own.
class Move {
public:
    virtual ~Move() = default;
    virtual void Begin() = 0; // takes the start value
    /// Writes the value at this share of the way: 0 is the start, 1 the end, and some eases go beyond both.
    virtual void Write(float share) = 0;
    virtual bool Alive() const = 0;
    virtual bool Moves(const Tracked& target) const = 0;

    template <class T, class At> static std::unique_ptr<Move> To(T& target, At at, ValueAt<T, At> to);
    /// Adds to a value, whatever else moves it meanwhile.
    template <class T, class At> static std::unique_ptr<Move> By(T& target, At at, ValueAt<T, At> change);
    /// Hands the numbers from one to another to a setter, as long as its owner lives.
    static std::unique_ptr<Move> Number(Tracked& owner, float from, float to, std::function<void(float)> set);
};

template <class T, class At, bool Adds> class MoveOf final : public Move {
public:
    using Value = ValueAt<T, At>;
    MoveOf(T& target, At at, Value to) : _target(target), _at(at), _to(to) {}

    void Begin() override {
        if constexpr (!Adds) _from = ReadAt(*_target, _at);
    }
    void Write(float share) override {
        if constexpr (Adds)
            WriteAt(*_target, _at, ReadAt(*_target, _at) + _to * (share - std::exchange(_share, share)));
        else
            WriteAt(*_target, _at, share == 1 ? _to : Blend(_from, _to, share));
    }
    bool Alive() const override { return bool(_target); }
    bool Moves(const Tracked& target) const override { return _target.get() == &target; }

private:
    Ref<T> _target;
    At _at;
    Value _from{}, _to;
    float _share = 0;
};

template <class T, class At> std::unique_ptr<Move> Move::To(T& target, At at, ValueAt<T, At> to) {
    return std::make_unique<MoveOf<T, At, false>>(target, at, to);
}
template <class T, class At> std::unique_ptr<Move> Move::By(T& target, At at, ValueAt<T, At> change) {
    return std::make_unique<MoveOf<T, At, true>>(target, at, change);
}

} // namespace Engine
