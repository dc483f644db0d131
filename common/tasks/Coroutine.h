#pragma once
#include "common/json/TypeName.h"
#include <concepts>
#include <coroutine>
#include <memory>
#include <type_traits>
#include <vector>

namespace Common {

class CoroutineOwner;

/// A running or suspended coroutine. Resume it through its token, because it may be destroyed first.
class CoroutineFrame {
public:
    using Token = std::shared_ptr<CoroutineFrame*>;
    /// A coroutine owned by the main queue.
    explicit CoroutineFrame(std::coroutine_handle<> handle) : CoroutineFrame(handle, nullptr) {}
    /// A coroutine tied to its object or first argument: it is destroyed with a `CoroutineOwner`, and keeps an object
    /// that has `shared_from_this` alive.
    template <class First>
    CoroutineFrame(std::coroutine_handle<> handle, First& first) : CoroutineFrame(handle, OwnerIn(first)) {
        if constexpr (!std::derived_from<First, CoroutineOwner> && requires { first.shared_from_this(); })
            _keepAlive = first.shared_from_this();
    }
    ~CoroutineFrame();
    CoroutineFrame(const CoroutineFrame&) = delete;

    const Token& token() const { return _token; }
    /// Destroys the coroutine: immediately, or at its next suspension if it is running.
    void End();
    /// Adds a second owner; the coroutine ends with either.
    void AddHost(CoroutineOwner& host);
    /// Does nothing if the coroutine has ended or its owner is about to be destroyed.
    static void Resume(const Token& token);

protected:
    /// Runs it to its next suspension.
    void Run();

private:
    friend class CoroutineOwner;
    CoroutineFrame(std::coroutine_handle<> handle, CoroutineOwner* owner);
    template <class First> static CoroutineOwner* OwnerIn(First& first) {
        if constexpr (std::derived_from<First, CoroutineOwner>)
            return const_cast<std::remove_const_t<First>*>(&first);
        else
            return nullptr;
    }

    std::coroutine_handle<> _handle;
    CoroutineOwner *_owner, *_host = nullptr;
    std::shared_ptr<const void> _keepAlive;
    Token _token;
    bool _running = false, _endRequested = false;
};

/// Owns its member coroutines and those that take it by reference as their first argument. `EndCoroutines` destroys
/// them: waiters of a void task then continue, waiters of a result get `Cancelled`.
class CoroutineOwner {
public:
    CoroutineOwner() = default;
    CoroutineOwner(const CoroutineOwner&) = delete;
    virtual ~CoroutineOwner() { EndCoroutines(); }
    /// The most derived class calls this while its fields are still alive.
    void EndCoroutines();

protected:
    void StopResuming() { _resumes = false; }

private:
    friend class CoroutineFrame;
    std::vector<CoroutineFrame*> _coroutines;
    bool _resumes = true;
};

/// Marks objects that live as long as the app, so their coroutines need no lifetime management.
struct Service {};

template <class T>
concept HasCoroutines = std::derived_from<T, CoroutineOwner> || std::is_base_of_v<Service, T> ||
                        requires(T& object) { object.shared_from_this(); };

/// Rejects at compile time coroutines that could outlive their arguments. `First` is the object of a member function,
/// or else the first argument.
template <class... Args> struct CoroutineCheck {
    static constexpr bool passed = true;
};
template <class First, class... Others> struct CoroutineCheck<First, Others...> : CoroutineCheck<> {
    using Object = std::remove_cvref_t<First>;
    template <class T>
    static constexpr bool borrowed = std::is_rvalue_reference_v<T> || std::is_const_v<std::remove_reference_t<T>>;

    static_assert(!std::is_reference_v<First> || !IsLambda<Object>(),
                  "a lambda is gone before its coroutine ends: make it static, [](...) static -> Task<>");
    static_assert(!std::is_reference_v<First> || IsLambda<Object>() || HasCoroutines<Object>,
                  "the object may be gone before its coroutine ends: derive it from std::enable_shared_from_this, or "
                  "from Service when it lives as long as the app (an argument: take it by value)");
    static_assert(!(borrowed<Others> || ...), "the argument may be gone before the coroutine ends: take it by value");
};

} // namespace Common
