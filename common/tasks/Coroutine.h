#pragma once
#include "common/json/TypeName.h"
#include <concepts>
#include <coroutine>
#include <memory>
#include <type_traits>
#include <vector>

namespace Common {

class CoroutineOwner;

/// One living coroutine. Whoever will resume it keeps the token, for it may end first.
class CoroutineFrame {
public:
    using Token = std::shared_ptr<CoroutineFrame*>;
    /// It ends with the main queue.
    explicit CoroutineFrame(std::coroutine_handle<> handle) : CoroutineFrame(handle, nullptr) {}
    /// It belongs to the object whose member it is, or which is its first argument: it ends with a `CoroutineOwner`,
    /// and keeps an object that has `shared_from_this`.
    template <class First>
    CoroutineFrame(std::coroutine_handle<> handle, First& first) : CoroutineFrame(handle, OwnerIn(first)) {
        if constexpr (!std::derived_from<First, CoroutineOwner> && requires { first.shared_from_this(); })
            _object = first.shared_from_this();
    }
    ~CoroutineFrame();
    CoroutineFrame(const CoroutineFrame&) = delete;

    const Token& token() const { return _token; }
    /// Closes its scopes: now, or at its next wait when it is the one that runs.
    void End();
    /// Ends with this one too.
    void AddHost(CoroutineOwner& host);
    /// Does nothing when it has ended, or its owner goes at the end of this frame.
    static void Resume(const Token& token);

protected:
    /// Runs it to its next wait.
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
    std::shared_ptr<const void> _object;
    Token _token;
    bool _running = false, _ends = false;
};

/// A coroutine that is a member of a class derived from this one, or takes a reference to one as its first argument,
/// ends with it: its scopes close at the next `EndCoroutines`. Who awaits its end goes on, who awaits a result gets
/// `Cancelled`.
class CoroutineOwner {
public:
    CoroutineOwner() = default;
    CoroutineOwner(const CoroutineOwner&) = delete;
    virtual ~CoroutineOwner() { EndCoroutines(); }
    /// For the most derived class to call while its fields still live.
    void EndCoroutines();

protected:
    void StopResuming() { _resumes = false; }

private:
    friend class CoroutineFrame;
    std::vector<CoroutineFrame*> _coroutines;
    bool _resumes = true;
};

/// Base of what lives as long as the app, and so may have coroutines without further care.
struct Service {};

template <class T>
concept HasCoroutines = std::derived_from<T, CoroutineOwner> || std::is_base_of_v<Service, T> ||
                        requires(T& object) { object.shared_from_this(); };

/// Refuses coroutines that would outlive what they use. `First` is the object whose member it is, or the first
/// argument.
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
