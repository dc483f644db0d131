#pragma once
#include "common/errors/Log.h"
#include <utility>

namespace Common {

/// Runs f at the end of the scope, however it ends: `const Finally close([&] { spinner.Close(); });`
template <class F> class Finally {
public:
    explicit Finally(F f) : _f(std::move(f)) {}
    ~Finally() { Guard("the end of a scope", _f); }
    Finally(const Finally&) = delete;

private:
    F _f;
};

} // namespace Common
