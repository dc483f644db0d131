#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"

namespace Common {
class Container;
}

namespace Engine {

/// A named place in the scene or on a canvas, with components and children. Its `Transform` fields can be written at
/// any time.
class SceneObject final : public Tracked, public Transform {
public:
    std::string name;
    std::string tag = "Untagged";
    std::string layer; // what cameras and rays pick out; empty: that of its parent
    float alpha = 1;   // of everything below too
    /// Together with everything above it.
    float SeenAlpha() const { return above() ? alpha * above()->SeenAlpha() : alpha; }

    /// A new object under the parent; without one at the root of the active scene.
    static SceneObject& Make(std::string name, const Ref<SceneObject>& parent = {});
    /// An object that stands in no scene: nothing on it runs. Templates are such objects.
    explicit SceneObject(std::string name = "") : name(std::move(name)) {}
    ~SceneObject() override;

    // ---- its place among the others
    /// Absent at the root of a scene.
    Ref<SceneObject> parent() const;
    /// Moves it below another object, behind its children; without one to the root of its scene. It keeps its local
    /// placement, or the one that it has in the world.
    void SetParent(const Ref<SceneObject>& parent, bool keepWorld = false);
    bool IsBelow(const SceneObject& other) const; // or the same

    class Children;
    /// Those that are not destroyed, in order. The list may change while it is being walked.
    Children children() const;
    std::size_t SiblingIndex() const;
    void SetSiblingIndex(std::size_t index); // beyond the last: the last
    void SetFirstSibling() { SetSiblingIndex(0); }
    void SetLastSibling() { SetSiblingIndex(-1); }

    /// Its own layer or the nearest one above, else "Default".
    const std::string& Layer() const;

    // ---- its life
    /// Its own switch. A hidden parent hides it without touching it.
    bool active() const { return _active; }
    void SetActive(bool active);
    /// Together with its parents: what is seen, updated and found.
    bool ActiveInScene() const;

    /// Takes it and all below it at the end of the frame. Until then refs still read it, so that the handler that asked
    /// ends in peace; nothing finds, draws or updates it any more. Twice is harmless.
    void Destroy();
    bool destroyed() const { return _destroyed; }
    /// It survives the loading of scenes, with all below it.
    void Keep();

    // ---- its components
    template <class T> T& Add() {
        return Add<T>([](T&) {});
    }
    /// `prepare` gets the new component before its hooks run.
    template <class T, std::invocable<T&> F> T& Add(F prepare) {
        auto& added = static_cast<T&>(Attach(std::make_unique<T>(), TypeOf(typeid(T))));
        prepare(added);
        Refresh(added);
        return added;
    }
    Component& Add(const ComponentType& type);

    /// The first component of that type; a base class or an interface finds what derives from it.
    template <class T> Ref<T> Get() const;
    template <class T> std::vector<Ref<T>> GetAll() const;
    Component* Get(const ComponentType& exactly) const;
    /// On this object or the nearest one above it.
    template <class T> Ref<T> GetAbove() const;
    /// On this object or below it, depth first. Inactive objects are passed over unless asked for.
    template <class T> Ref<T> GetBelow(bool inactiveToo = false) const;
    template <class T> std::vector<Ref<T>> GetAllBelow(bool inactiveToo = false) const;

    /// The first object of that name, itself included, depth first, inactive ones too. "Panel/Ok" looks for Ok below
    /// Panel; "." is the object itself.
    Ref<SceneObject> Find(std::string_view path) const;

    /// Calls `f` for this object and all below it that are not destroyed, parents first; `f` returns whether to go on
    /// below the one it got.
    template <class F> void Visit(F&& f) const;
    template <class F> void VisitComponents(F&& f) const;

    // ---- copies
    /// A copy of the whole subtree with its authored values, in no scene yet. References inside it point into the copy,
    /// listeners stay behind.
    std::unique_ptr<SceneObject> Copy() const;
    /// Runs `Construct` on all components, those of inactive children too.
    void Inject(Container& services);
    /// Puts an object that stands in no scene below this one; its hooks run now.
    SceneObject& Adopt(std::unique_ptr<SceneObject> object, bool keepWorld = false);

    BOOST_DESCRIBE_CLASS(SceneObject, (Transform), (name, tag, layer, alpha), (), ())

private:
    friend class Component;
    friend class World;
    SceneObject* above() const { return static_cast<SceneObject*>(_parent); }
    static const ComponentType* TypeOf(const std::type_info& type);
    Component& Attach(std::unique_ptr<Component> component, const ComponentType* type);
    std::unique_ptr<SceneObject> Leave();
    void Refresh();
    static void Refresh(Component& component);
    void MarkDestroyed();
    void Bury();
    void CopyTree(SceneObject& to) const;
    void CopyFields() const;
    void ForgetCopy() const;

    std::vector<std::unique_ptr<SceneObject>> _children;
    std::vector<std::unique_ptr<Component>> _components;
    bool _active = true, _destroyed = false;
    bool _isRoot = false; // the world's own object, or that of a scene
};

class SceneObject::Children {
public:
    struct Iterator {
        const SceneObject* of;
        std::size_t index;
        SceneObject& operator*() const { return *of->_children[index]; }
        Iterator& operator++() { return ++index, Skip(); }
        bool operator==(std::default_sentinel_t) const { return index >= of->_children.size(); }
        Iterator& Skip() {
            while (index < of->_children.size() && of->_children[index]->_destroyed) ++index;
            return *this;
        }
    };
    explicit Children(const SceneObject& of) : _of(&of) {}
    Iterator begin() const { return Iterator{_of, 0}.Skip(); }
    std::default_sentinel_t end() const { return {}; }
    std::size_t size() const;
    bool empty() const { return begin() == end(); }
    SceneObject& operator[](std::size_t index) const; // throws beyond the last

private:
    const SceneObject* _of;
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
template <class T> Ref<T> SceneObject::GetAbove() const {
    for (const auto* object = this; object; object = object->above())
        if (auto found = object->Get<T>()) return found;
    return {};
}
template <class T> Ref<T> SceneObject::GetBelow(bool inactiveToo) const {
    Ref<T> found;
    Visit([&](const SceneObject& object) {
        if (found || (!inactiveToo && !object._active)) return false;
        found = object.Get<T>();
        return !found;
    });
    return found;
}
template <class T> std::vector<Ref<T>> SceneObject::GetAllBelow(bool inactiveToo) const {
    std::vector<Ref<T>> all;
    Visit([&](const SceneObject& object) {
        if (!inactiveToo && !object._active) return false;
        for (auto& found : object.GetAll<T>()) all.push_back(std::move(found));
        return true;
    });
    return all;
}

/// A copy of an object, whole, under the parent; without one at the root of the active scene. The original may be a
/// template or live. With a container, `Construct` has run on all components of the copy before any hook.
SceneObject& Copy(const SceneObject& original, const Ref<SceneObject>& parent = {}, bool keepWorld = false,
                  Container* services = nullptr);
/// The same for the object of a component; returns that component in the copy.
template <std::derived_from<Component> T>
T& Copy(const T& original, const Ref<SceneObject>& parent = {}, bool keepWorld = false) {
    return *Copy(original.object(), parent, keepWorld).template Get<T>();
}

} // namespace Engine
