#pragma once
#include <array>
#include <cstdint>
#include <cstring>
#include <functional>
#include <type_traits>

namespace Common {

/// A delegate's identity: the object's address and the bits of the function or method pointer.
using DelegateTarget = std::array<std::uintptr_t, 3>;

template <class Signature> class Delegate;

/// A function, or an object with a method: `Delegate<void(int)>(*this, &Deck::OnMoves)`. Delegates with the same target
/// are equal. It does not own the object.
template <class Result, class... Args> class Delegate<Result(Args...)> {
public:
    Delegate(Result (*function)(Args...)) : Delegate(nullptr, function, function) {}

    template <class Object, class Method>
        requires std::is_member_function_pointer_v<Method>
    Delegate(Object& object, Method method) : Delegate(&object, method, std::bind_front(method, &object)) {}

    Result operator()(Args... args) const { return _call(std::forward<Args>(args)...); }
    bool operator==(const Delegate& other) const { return _target == other._target; }
    const DelegateTarget& target() const { return _target; }

private:
    template <class Code>
    Delegate(const void* object, Code code, std::function<Result(Args...)> call)
        : _target{std::uintptr_t(object)}, _call(std::move(call)) {
        static_assert(sizeof code <= 2 * sizeof _target[0]);
        std::memcpy(&_target[1], &code, sizeof code);
    }
    DelegateTarget _target;
    std::function<Result(Args...)> _call;
};

} // namespace Common
