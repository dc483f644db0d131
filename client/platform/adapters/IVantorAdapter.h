#pragma once
#include <memory>

namespace Korvane::Client {

/// Wraps one object of the platform's library for the game, and ends it with itself.
template <class T> class IVantorAdapter {
public:
    virtual ~IVantorAdapter() = default;
    const std::shared_ptr<T>& Service() const { return _service; }

protected:
    std::shared_ptr<T> _service;
};

} // namespace Korvane::Client
