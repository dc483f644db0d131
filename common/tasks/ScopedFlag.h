#pragma once

namespace Common {

/// Sets a flag until its scope is left, also by a failure or a cancellation. It keeps a task from running twice:
///
///     if (_isBuying) co_return;
///     const ScopedFlag buying(_isBuying);
class ScopedFlag {
public:
    explicit ScopedFlag(bool& flag) : _flag(flag) { _flag = true; }
    ~ScopedFlag() { _flag = false; }
    ScopedFlag(const ScopedFlag&) = delete;

private:
    bool& _flag;
};

} // namespace Common
