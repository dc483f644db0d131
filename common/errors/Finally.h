#pragma once
#include <utility>

namespace Common {

/// Runs f at the end of its scope, also when an exception ends it.
template <class F> class Finally {
public:
    explicit Finally(F f) : _f(std::move(f)) {}
    Finally(const Finally&) = delete;
    ~Finally() { _f(); }

private:
    F _f;
};

} // namespace Common
