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
    /// Holds null as soon as this is destroyed.
    const std::shared_ptr<Tracked*>& life() const {
        if (!_life) _life = std::make_shared<Tracked*>(const_cast<Tracked*>(this));
        return _life;
    }

protected:
    ~Tracked() override { EndLife(); }
    /// For who destroys several at once: from now on they do not see each other any more.
    void EndLife() {
        if (_life) *_life = nullptr;
    }

private:
    template <class T> friend class Ref;
    friend class SceneObject;
    mutable std::shared_ptr<Tracked*> _life;
    Tracked* _copy = nullptr; // while a subtree is copied: what stands for this in the copy
};

/// Somebody used a `Ref` to what is destroyed or was never set.
struct AbsentError : NullReferenceException {
    using NullReferenceException::NullReferenceException;
};

/// Points at a scene object or component, also through one of its interfaces. Reads as absent as soon as that is
/// destroyed; using an absent one throws.
template <class T> class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    template <std::derived_from<T> U> Ref(U& object) : _life(object.life()), _object(&object) {}
    template <std::derived_from<T> U> Ref(const Ref<U>& other) : _life(other._life), _object(other._object) {}
    Ref(const Tracked& owner, T& face) : _life(owner.life()), _object(&face) {}

    explicit operator bool() const { return _life && *_life; }
    /// The object, or null.
    T* get() const { return *this ? _object : nullptr; }
    T& operator*() const {
        if (!*this) throw AbsentError(std::string(TypeName<T>()) + (_life ? " is destroyed." : " is not set."));
        return *_object;
    }
    T* operator->() const { return &**this; }
    bool operator==(const Ref& other) const { return get() == other.get(); }

    /// After a copy: what lay inside the original is now meant inside the copy.
    void FollowCopy() {
        if (!*this || !(*_life)->_copy) return;
        const auto offset = reinterpret_cast<char*>(_object) - reinterpret_cast<char*>(*_life);
        auto* copy = (*_life)->_copy;
        _object = reinterpret_cast<T*>(reinterpret_cast<char*>(copy) + offset);
        _life = copy->life();
    }

private:
    template <class U> friend class Ref;
    std::shared_ptr<Tracked*> _life;
    T* _object = nullptr;
};

} // namespace Engine
