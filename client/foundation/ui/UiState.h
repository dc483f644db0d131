#pragma once
#include "common/json/TypeName.h"
#include "engine/assets/Asset.h"

namespace Korvane::Client {
using namespace Engine;

enum class UiTransitionMode { Animate, Skip };

/// What a screen is opened with. One that needs more derives its own, a plain record that is written in place:
/// `MessageDialogState{.Message = "Welcome!"}`.
struct UiState {
    UiTransitionMode InTransition = UiTransitionMode::Animate, OutTransition = UiTransitionMode::Animate;
};

/// A state of any type, or none.
class AnyUiState {
public:
    AnyUiState() = default;
    template <std::derived_from<UiState> T>
    AnyUiState(T state) : _state(std::make_shared<T>(std::move(state))), _type(&typeId<T>) {}

    explicit operator bool() const { return bool(_state); }
    /// Without a state a new one. Throws an InvalidCastException when it is of another type.
    template <class T> std::shared_ptr<T> As() const {
        if (!_state) return std::make_shared<T>();
        if (!std::is_same_v<T, UiState> && _type != &typeId<T>) FailAs(typeId<T>);
        return std::static_pointer_cast<T>(_state);
    }

private:
    [[noreturn]] void FailAs(const TypeId& wanted) const;
    std::shared_ptr<UiState> _state;
    const TypeId* _type = nullptr;
};

/// Makes the state of a screen that is opened without one. Only a screen whose state has to be looked up needs it. It
/// is written into the screen's blueprint: `"StateFactory": { "type": "CombatScreenStateFactory" }`.
struct UiStateFactory : Asset {
    virtual AnyUiState Create() const = 0;
    BOOST_DESCRIBE_CLASS(UiStateFactory, (Asset), (), (), ())
};

/// Takes what it needs from the `ServiceLocator`.
template <class TState> struct UiStateFactoryOf : UiStateFactory {
    AnyUiState Create() const override { return CreateState(); }
    virtual TState CreateState() const = 0;
    BOOST_DESCRIBE_CLASS(UiStateFactoryOf, (UiStateFactory), (), (), ())
};

} // namespace Korvane::Client
