#pragma once
#include "engine/assets/DiContainerAdapter.h"

namespace Korvane::Client {

/// Creates views from the template at `TView::ResourcePath`, with their services injected.
template <class TView> class ResourceViewFactory {
public:
    explicit ResourceViewFactory(const Engine::IDiContainerAdapter& diContainerAdapter)
        : _diContainerAdapter(diContainerAdapter) {}

    /// Passes the remaining arguments to the new view's `SetUp`.
    template <class... Args> TView& Create(Engine::SceneObject& parent, Args&&... args) const {
        auto& view = _diContainerAdapter.InstantiateTemplateResourceForComponent<TView>(TView::ResourcePath, parent);
        view.SetUp(std::forward<Args>(args)...);
        return view;
    }

private:
    const Engine::IDiContainerAdapter& _diContainerAdapter;
};

} // namespace Korvane::Client
