#pragma once
#include "common/errors/Log.h"
#include <utility>

namespace Common {

/// Scope guard: runs f on any exit from the scope, `const Finally close([&] { spinner.Close(); });`
template <class F> class Finally {
public:
    explicit Finally(F f) : _f(std::move(f)) {}
    ~Finally() { CatchAndLog("a scope guard", _f); }
    Finally(const Finally&) = delete;

private:
    F _f;
};

} // namespace Common
