#pragma once
#include "common/container/Container.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

/// Creates objects with their dependencies injected. Extra arguments fill parameters of exactly their type and take
/// precedence over bindings. A component is injected before any of its hooks runs.
class IDiContainerAdapter {
public:
    virtual ~IDiContainerAdapter() = default;

    /// Injects an existing object: a component by its dynamic type, a scene object by injecting every component in its
    /// subtree.
    template <class T> void Inject(T& object) const;
    template <class T, class... Extra> std::shared_ptr<T> Instantiate(Extra... extra) const {
        return container().template Make<T>(std::move(extra)...);
    }
    template <class T> T& AddComponent(SceneObject& object) const {
        return object.Add<T>([this](T& added) { container().Inject(added); });
    }

    /// Copies the template under the parent, by default the active scene's root. Throws if it has no T.
    template <class T, class... Extra>
    T& InstantiateTemplateForComponent(const SceneObject& original, const Ref<SceneObject>& parent = {},
                                       Extra... extra) const;
    /// The same for a template of `content/resources/`.
    template <class T, class... Extra>
    T& InstantiateTemplateResourceForComponent(const std::string& path, const Ref<SceneObject>& parent = {},
                                               Extra... extra) const {
        return InstantiateTemplateForComponent<T>(ResourceAt(path), parent, std::move(extra)...);
    }

protected:
    virtual Container& container() const = 0;

private:
    static const SceneObject& ResourceAt(const std::string& path);
};

class DiContainerAdapter : public IDiContainerAdapter {
public:
    explicit DiContainerAdapter(Container& container) : _container(container) {}

protected:
    Container& container() const override { return _container; }

private:
    Container& _container;
};

template <class T> void IDiContainerAdapter::Inject(T& object) const {
    if constexpr (requires { object.Inject(container()); })
        object.Inject(container());
    else
        container().Inject(object);
}

template <class T, class... Extra>
T& IDiContainerAdapter::InstantiateTemplateForComponent(const SceneObject& original, const Ref<SceneObject>& parent,
                                                        Extra... extra) const {
    Container scoped(container());
    (scoped.BindInstance(extra), ...);
    if (!original.Get<T>())
        throw ArgumentException("\"" + original.name + "\" has no " + std::string(TypeName<T>()) + ".", "template");
    return *Copy(original, parent, false, &scoped).template Get<T>();
}

} // namespace Engine
