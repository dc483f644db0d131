#pragma once
#include "engine/assets/DiContainerAdapter.h"

namespace Engine {

/// Factories for services that are components, for a binding's `FromMethod`. Their objects survive scene loads:
/// `Bind<ISceneService>().FromMethod(OnNewObject<SceneService>("SceneService")).NonLazy().AsSingle()`.
template <class T> auto OnNewObject(std::string name) {
    return [name = std::move(name)](Container& services) -> T& {
        auto& object = SceneObject::Make(name);
        object.MakePersistent();
        return DiContainerAdapter(services).AddComponent<T>(object);
    };
}

/// The same from a template of `content/resources/`.
template <class T> auto FromTemplate(std::string path) {
    return [path = std::move(path)](Container& services) -> T& {
        auto& service = DiContainerAdapter(services).InstantiateTemplateResourceForComponent<T>(path);
        service.object().MakePersistent();
        return service;
    };
}

} // namespace Engine
