#pragma once
#include "engine/assets/DiContainerAdapter.h"

namespace Korvane::Client {
using namespace Engine;

/// Creates views of one type from a template, with their services injected.
template <class View> class ViewFactoryOf {
public:
    explicit ViewFactoryOf(const IDiContainerAdapter& container) : _container(container) {}

    /// Passes the remaining arguments to the new view's `Initialize`.
    template <class... Args> View& Create(const View& original, const Ref<SceneObject>& parent, Args&&... args) const {
        auto& view = _container.InstantiateTemplateForComponent<View>(original.object(), parent);
        view.Initialize(std::forward<Args>(args)...);
        return view;
    }
    /// The same, from the template at `View::ResourcePath`.
    template <class... Args> View& Create(SceneObject& parent, Args&&... args) const {
        auto& view = _container.InstantiateTemplateResourceForComponent<View>(View::ResourcePath, parent);
        view.Initialize(std::forward<Args>(args)...);
        return view;
    }

private:
    const IDiContainerAdapter& _container;
};

} // namespace Korvane::Client
