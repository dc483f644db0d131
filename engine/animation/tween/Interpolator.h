#pragma once
#include "engine/math/Color.h"
#include "engine/math/Math.h"
#include "engine/scene/Ref.h"

namespace Engine {

// ---- accessors, besides plain member pointers such as `&Transform::scale`

/// One component of a field: `SubField{&Transform::position, &vec3::y}`, `SubField{&Image::color, &Color::a}`.
template <class T, class Value> struct SubField {
    Value T::* field;
    float Value::* member;
};
/// A getter and setter: `Property{&Slider::value, &Slider::SetValue}`.
template <class Read, class Write> struct Property {
    Read read;
    Write write;
};

template <class T, class Value> Value ReadAt(const std::type_identity_t<T>& target, Value T::* field) {
    return target.*field;
}
template <class T, class Value>
float ReadAt(const std::type_identity_t<T>& target, const SubField<T, Value>& accessor) {
    return target.*accessor.field.*accessor.member;
}
template <class T, class R, class W> auto ReadAt(const T& target, const Property<R, W>& accessor) {
    return std::invoke(accessor.read, target);
}
template <class T, class Value>
void WriteAt(std::type_identity_t<T>& target, Value T::* field, const std::type_identity_t<Value>& value) {
    target.*field = value;
}
template <class T, class Value>
void WriteAt(std::type_identity_t<T>& target, const SubField<T, Value>& accessor, float value) {
    target.*accessor.field.*accessor.member = value;
}
template <class T, class R, class W, class Value>
void WriteAt(T& target, const Property<R, W>& accessor, const Value& value) {
    std::invoke(accessor.write, target, value);
}
template <class T, class Accessor>
using ValueAt = std::remove_cvref_t<decltype(ReadAt(std::declval<T&>(), Accessor()))>;

/// Unclamped linear interpolation.
template <class Value> Value Blend(const Value& from, const Value& to, float progress) {
    return from + (to - from) * progress;
}
Color Blend(const Color& from, const Color& to, float progress);
quat Blend(const quat& from, const quat& to, float progress); // along the shortest arc

/// Interpolates a target's value by progress. A tween, or code with its own clock, supplies the progress.
class Interpolator {
public:
    virtual ~Interpolator() = default;
    virtual void Begin() = 0; // captures the start value
    /// 0 is the start value and 1 the end value; some eases overshoot.
    virtual void Write(float progress) = 0;
    virtual bool Alive() const = 0;
    virtual bool Targets(const Tracked& target) const = 0;

    template <class T, class Accessor>
    static std::unique_ptr<Interpolator> To(T& target, Accessor accessor, ValueAt<T, Accessor> to);
    /// Adds to a value, on top of any other changes to it.
    template <class T, class Accessor>
    static std::unique_ptr<Interpolator> By(T& target, Accessor accessor, ValueAt<T, Accessor> change);
    /// Passes the interpolated number to a setter while the owner is alive.
    static std::unique_ptr<Interpolator> Number(Tracked& owner, float from, float to, std::function<void(float)> set);
};

template <class T, class Accessor, bool Additive> class InterpolatorOf final : public Interpolator {
public:
    using Value = ValueAt<T, Accessor>;
    InterpolatorOf(T& target, Accessor accessor, Value to) : _target(target), _accessor(accessor), _to(to) {}

    void Begin() override {
        if constexpr (!Additive) _from = ReadAt(*_target, _accessor);
    }
    void Write(float progress) override {
        if constexpr (Additive)
            WriteAt(*_target, _accessor,
                    ReadAt(*_target, _accessor) + _to * (progress - std::exchange(_progress, progress)));
        else
            WriteAt(*_target, _accessor, progress == 1 ? _to : Blend(_from, _to, progress));
    }
    bool Alive() const override { return bool(_target); }
    bool Targets(const Tracked& target) const override { return _target.get() == &target; }

private:
    Ref<T> _target;
    Accessor _accessor;
    Value _from{}, _to;
    float _progress = 0;
};

template <class T, class Accessor>
std::unique_ptr<Interpolator> Interpolator::To(T& target, Accessor accessor, ValueAt<T, Accessor> to) {
    return std::make_unique<InterpolatorOf<T, Accessor, false>>(target, accessor, to);
}
template <class T, class Accessor>
std::unique_ptr<Interpolator> Interpolator::By(T& target, Accessor accessor, ValueAt<T, Accessor> change) {
    return std::make_unique<InterpolatorOf<T, Accessor, true>>(target, accessor, change);
}

} // namespace Engine
