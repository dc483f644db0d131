#pragma once
#include "common/errors/Log.h"
#include "engine/scene/Ref.h"
#include <functional>

namespace Engine {

/// A function that is called only as long as its owner lives: a scene object, a component, or a plain object that
/// derives `std::enable_shared_from_this`. What belongs to nobody says so with `ForEver`.
class Callback {
public:
    struct ForEver {};

    Callback() = default;
    Callback(const Tracked& owner, std::function<void()> call)
        : _call([life = owner.life(), call = std::move(call)] {
              if (*life) call();
          }) {}
    template <class Owner>
        requires requires(Owner& owner) { owner.weak_from_this(); }
    Callback(Owner& owner, std::function<void()> call)
        : _call([life = owner.weak_from_this(), call = std::move(call)] {
              if (const auto alive = life.lock()) call();
          }) {}
    Callback(ForEver, std::function<void()> call) : _call(std::move(call)) {}

    /// What escapes it is logged.
    void operator()() const {
        if (_call) Guard("a callback", _call);
    }

private:
    std::function<void()> _call;
};

} // namespace Engine
