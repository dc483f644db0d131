#pragma once
#include "engine/assets/DiContainerAdapter.h"

namespace Korvane::Client {

/// Base of factories whose products get their dependencies from the container. Not used by the app.
template <class T> class DiObjectFactory {
public:
    explicit DiObjectFactory(const Engine::IDiContainerAdapter& diContainerAdapter)
        : _diContainerAdapter(diContainerAdapter) {}

protected:
    /// The extra arguments fill the constructor's parameters of exactly their types.
    template <class... Extra> std::shared_ptr<T> CreateInternal(Extra... extraArgs) const {
        return _diContainerAdapter.Instantiate<T>(std::move(extraArgs)...);
    }

private:
    const Engine::IDiContainerAdapter& _diContainerAdapter;
};

} // namespace Korvane::Client
