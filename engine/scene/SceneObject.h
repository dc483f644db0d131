#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"

namespace Common {
class Container;
}

namespace Engine {

/// A named node in a scene or on a canvas, with components and children. Its `Transform` fields can be written at any
/// time.
class SceneObject final : public Tracked, public Transform {
public:
    std::string name;
    std::string tag = "Untagged";
    std::string layer;     // for camera and raycast filters; empty: inherited
    float alpha = 1;       // also applies to descendants
    bool isStatic = false; // a promise that it does not move relative to its parent
    /// Its alpha multiplied by that of all ancestors.
    float EffectiveAlpha() const { return rawParent() ? alpha * rawParent()->EffectiveAlpha() : alpha; }

    /// Creates an object under the parent, by default at the active scene's root.
    static SceneObject& Make(std::string name, const Ref<SceneObject>& parent = {});
    /// Creates an object outside any scene, such as a template. Its hooks do not run.
    explicit SceneObject(std::string name = "") : name(std::move(name)) {}
    ~SceneObject() override;

    // ---- hierarchy
    /// Absent at the root of a scene.
    Ref<SceneObject> parent() const;
    /// Makes it the parent's last child, or a root object of its scene if the parent is absent. Keeps its local
    /// transform, or with `keepWorld` its world pose.
    void SetParent(const Ref<SceneObject>& parent, bool keepWorld = false);
    bool IsInSubtreeOf(const SceneObject& other) const; // true for the object itself

    class Children;
    /// The children that are not destroyed, in order. The list may change during iteration.
    Children children() const;
    std::size_t SiblingIndex() const;
    void SetSiblingIndex(std::size_t index); // clamped to the last index
    void SetFirstSibling() { SetSiblingIndex(0); }
    void SetLastSibling() { SetSiblingIndex(-1); }

    /// Its own layer, else the nearest ancestor's, else "Default".
    const std::string& Layer() const;

    // ---- activation and lifetime
    /// Its own flag; an inactive parent does not change it.
    bool active() const { return _active; }
    void SetActive(bool active);
    /// Whether it and all ancestors are active. Only such objects are drawn and updated.
    bool ActiveInScene() const;

    /// Destroys it and its descendants at the end of the frame. Until then refs stay valid, so the calling handler can
    /// finish, but it is no longer found, drawn or updated. Calling it twice is harmless.
    void Destroy();
    bool destroyed() const { return _destroyed; }
    /// Makes it and its descendants survive scene loads.
    void MakePersistent();

    // ---- components
    template <class T> T& Add() {
        return Add<T>([](T&) {});
    }
    /// `prepare` gets the new component before its hooks run.
    template <class T, std::invocable<T&> F> T& Add(F prepare) {
        auto& added = static_cast<T&>(Attach(std::make_unique<T>(), TypeOf(typeid(T))));
        prepare(added);
        UpdateActivation(added);
        return added;
    }
    Component& Add(const ComponentType& type);

    /// The first component of that type; a base class or an interface finds what derives from it.
    template <class T> Ref<T> Get() const;
    template <class T> std::vector<Ref<T>> GetAll() const;
    Component* Get(const ComponentType& exactly) const;
    /// Searches this object, then its ancestors.
    template <class T> Ref<T> GetInParents() const;
    /// Searches this object and its descendants, depth first.
    template <class T> Ref<T> GetInChildren(bool includeInactive = false) const;
    template <class T> std::vector<Ref<T>> GetAllInChildren(bool includeInactive = false) const;

    /// The first object of that name, itself included, depth first, inactive ones too. "Panel/Ok" looks for Ok below
    /// Panel; "." is the object itself.
    Ref<SceneObject> Find(std::string_view path) const;

    /// Calls `f` for this object and its descendants that are not destroyed, parents first. `f` returns whether to
    /// visit that object's children.
    template <class F> void Visit(F&& f) const;
    template <class F> void VisitComponents(F&& f) const;

    // ---- copies
    /// Copies the subtree with its reflected fields, outside any scene. Internal references point into the copy;
    /// listeners are not copied.
    std::unique_ptr<SceneObject> Copy() const;
    /// Runs `Construct` on all components, those of inactive children too.
    void Inject(Container& services);
    /// The same with the app's container. Throws if there is none and a component needs a service.
    void Inject();
    /// Appends an object that is outside any scene as a child. Its hooks run immediately.
    SceneObject& AddChild(std::unique_ptr<SceneObject> object, bool keepWorld = false);

    BOOST_DESCRIBE_CLASS(SceneObject, (Transform), (name, tag, layer, alpha, isStatic), (), ())

private:
    friend class Component;
    friend class World;
    SceneObject* rawParent() const { return static_cast<SceneObject*>(_parent); }
    static const ComponentType* TypeOf(const std::type_info& type);
    Component& Attach(std::unique_ptr<Component> component, const ComponentType* type);
    std::unique_ptr<SceneObject> Detach();
    void UpdateActivation();
    static void UpdateActivation(Component& component);
    void MarkDestroyed();
    void RunDestroyHooks();
    void CopyTree(SceneObject& to) const;
    void CopyFields() const;
    void ClearCopyLinks() const;

    std::vector<std::unique_ptr<SceneObject>> _children;
    std::vector<std::unique_ptr<Component>> _components;
    bool _active = true, _destroyed = false;
    bool _isRoot = false; // the world's own object, or that of a scene
};

class SceneObject::Children {
public:
    struct Iterator {
        const SceneObject* parentObject;
        std::size_t index;
        SceneObject& operator*() const { return *parentObject->_children[index]; }
        Iterator& operator++() { return ++index, Skip(); }
        bool operator==(std::default_sentinel_t) const { return index >= parentObject->_children.size(); }
        Iterator& Skip() {
            while (index < parentObject->_children.size() && parentObject->_children[index]->_destroyed) ++index;
            return *this;
        }
    };
    explicit Children(const SceneObject& parentObject) : _parentObject(&parentObject) {}
    Iterator begin() const { return Iterator{_parentObject, 0}.Skip(); }
    std::default_sentinel_t end() const { return {}; }
    std::size_t size() const;
    bool empty() const { return begin() == end(); }
    SceneObject& operator[](std::size_t index) const; // throws if out of range

private:
    const SceneObject* _parentObject;
};

inline SceneObject::Children SceneObject::children() const { return Children(*this); }

template <class F> void SceneObject::Visit(F&& f) const {
    if (_destroyed || !f(const_cast<SceneObject&>(*this))) return;
    for (std::size_t i = 0; i < _children.size(); ++i) _children[i]->Visit(f);
}
template <class F> void SceneObject::VisitComponents(F&& f) const {
    for (std::size_t i = 0; i < _components.size(); ++i) f(*_components[i]);
}

template <class T> Ref<T> SceneObject::Get() const {
    for (const auto& component : _components)
        if (auto* found = dynamic_cast<T*>(component.get())) return Ref<T>(*component, *found);
    return {};
}
template <class T> std::vector<Ref<T>> SceneObject::GetAll() const {
    std::vector<Ref<T>> all;
    for (const auto& component : _components)
        if (auto* found = dynamic_cast<T*>(component.get())) all.emplace_back(*component, *found);
    return all;
}
template <class T> Ref<T> SceneObject::GetInParents() const {
    for (const auto* object = this; object; object = object->rawParent())
        if (auto found = object->Get<T>()) return found;
    return {};
}
template <class T> Ref<T> SceneObject::GetInChildren(bool includeInactive) const {
    Ref<T> found;
    Visit([&](const SceneObject& object) {
        if (found || (!includeInactive && !object._active)) return false;
        found = object.Get<T>();
        return !found;
    });
    return found;
}
template <class T> std::vector<Ref<T>> SceneObject::GetAllInChildren(bool includeInactive) const {
    std::vector<Ref<T>> all;
    Visit([&](const SceneObject& object) {
        if (!includeInactive && !object._active) return false;
        for (auto& found : object.GetAll<T>()) all.push_back(std::move(found));
        return true;
    });
    return all;
}

/// Copies a template or live object under the parent, by default the active scene's root. `Construct` runs on all
/// components of the copy before any hook, with services from the app's container if no other is given.
SceneObject& Copy(const SceneObject& original, const Ref<SceneObject>& parent = {}, bool keepWorld = false,
                  Container* services = nullptr);
/// The same for the object of a component; returns that component in the copy.
template <std::derived_from<Component> T>
T& Copy(const T& original, const Ref<SceneObject>& parent = {}, bool keepWorld = false) {
    return *Copy(original.object(), parent, keepWorld).template Get<T>();
}

} // namespace Engine
