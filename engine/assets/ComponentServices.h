#pragma once
#include "engine/assets/DiContainerAdapter.h"

namespace Engine {

/// Services that are components, for `FromMethod` of a binding. Their objects outlive the scenes:
/// `Bind<ISceneService>().FromMethod(OnNewObject<SceneService>("SceneService")).NonLazy().AsSingle()`.
template <class T> auto OnNewObject(std::string name) {
    return [name = std::move(name)](Container& services) -> T& {
        auto& object = SceneObject::Make(name);
        object.Keep();
        return DiContainerAdapter(services).AddComponent<T>(object);
    };
}

/// The same from a template of `content/resources/`.
template <class T> auto FromTemplate(std::string path) {
    return [path = std::move(path)](Container& services) -> T& {
        auto& service = DiContainerAdapter(services).InstantiateTemplateResourceForComponent<T>(path);
        service.object().Keep();
        return service;
    };
}

} // namespace Engine
