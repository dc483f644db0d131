#pragma once
#include "common/errors/Log.h"
#include "engine/scene/Ref.h"
#include <functional>

namespace Engine {

/// A function that is called only while its owner is alive: a scene object, a component, or an object that derives from
/// `std::enable_shared_from_this`. Pass `NoOwner` for a callback without an owner.
class Callback {
public:
    struct NoOwner {};

    Callback() = default;
    Callback(const Tracked& owner, std::function<void()> call)
        : _call([lifeToken = owner.lifeToken(), call = std::move(call)] {
              if (*lifeToken) call();
          }) {}
    template <class Owner>
        requires requires(Owner& owner) { owner.weak_from_this(); }
    Callback(Owner& owner, std::function<void()> call)
        : _call([lifeToken = owner.weak_from_this(), call = std::move(call)] {
              if (const auto alive = lifeToken.lock()) call();
          }) {}
    Callback(NoOwner, std::function<void()> call) : _call(std::move(call)) {}

    /// Exceptions are logged.
    void operator()() const {
        if (_call) CatchAndLog("a callback", _call);
    }

private:
    std::function<void()> _call;
};

} // namespace Engine
