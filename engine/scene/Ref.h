#pragma once
#include "common/errors/Errors.h"
#include "common/json/TypeName.h"
#include "common/tasks/Coroutine.h"
#include <memory>

namespace Engine {

using namespace Common;

/// What a `Ref` can point at: a scene object or a component.
class Tracked : public CoroutineOwner {
public:
    /// Shared with every `Ref` to this; holds null once this is destroyed.
    const std::shared_ptr<Tracked*>& lifeToken() const {
        if (!_lifeToken) _lifeToken = std::make_shared<Tracked*>(const_cast<Tracked*>(this));
        return _lifeToken;
    }

protected:
    ~Tracked() override { InvalidateRefs(); }
    /// Makes all refs absent early, so that objects destroyed together cannot reach each other.
    void InvalidateRefs() {
        if (_lifeToken) *_lifeToken = nullptr;
    }

private:
    template <class T> friend class Ref;
    friend class SceneObject;
    mutable std::shared_ptr<Tracked*> _lifeToken;
    Tracked* _copy = nullptr; // while a subtree is being copied: this one's copy
};

/// Thrown on dereferencing a `Ref` that is unset or whose target is destroyed.
struct AbsentError : NullReferenceException {
    using NullReferenceException::NullReferenceException;
};

/// A weak reference to a scene object or component, or to one of its interfaces. It is absent once the target is
/// destroyed; dereferencing an absent one throws.
template <class T> class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    template <std::derived_from<T> U> Ref(U& object) : _lifeToken(object.lifeToken()), _object(&object) {}
    template <std::derived_from<T> U> Ref(const Ref<U>& other) : _lifeToken(other._lifeToken), _object(other._object) {}
    Ref(const Tracked& owner, T& object) : _lifeToken(owner.lifeToken()), _object(&object) {}

    explicit operator bool() const { return _lifeToken && *_lifeToken; }
    /// The object, or null.
    T* get() const { return *this ? _object : nullptr; }
    T& operator*() const {
        if (!*this) throw AbsentError(std::string(TypeName<T>()) + (_lifeToken ? " is destroyed." : " is not set."));
        return *_object;
    }
    T* operator->() const { return &**this; }
    bool operator==(const Ref& other) const { return get() == other.get(); }

    /// During a subtree copy: redirects a reference into the original to the corresponding object in the copy.
    void RemapToCopy() {
        if (!*this || !(*_lifeToken)->_copy) return;
        const auto offset = reinterpret_cast<char*>(_object) - reinterpret_cast<char*>(*_lifeToken);
        auto* copy = (*_lifeToken)->_copy;
        _object = reinterpret_cast<T*>(reinterpret_cast<char*>(copy) + offset);
        _lifeToken = copy->lifeToken();
    }

private:
    template <class U> friend class Ref;
    std::shared_ptr<Tracked*> _lifeToken;
    T* _object = nullptr;
};

} // namespace Engine
