#pragma once
#include "common/container/Container.h"

namespace Common {

/// Resolves services from the global container, for code that cannot use injection.
template <class T> struct ServiceLocator {
    static T& Service() { return Container::Global().Get<T>(); }
    /// Null when nothing is bound to T.
    static T* Find() { return Container::Global().Find<T>(); }
};

} // namespace Common
