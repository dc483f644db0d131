#pragma once
#include "common/container/Container.h"

namespace Common {

/// The services of the published container, for code that nobody injects.
template <class T> struct ServiceLocator {
    static T& Service() { return Container::Published().Get<T>(); }
    /// Null when nothing is bound to T.
    static T* Find() { return Container::Published().Find<T>(); }
};

} // namespace Common
