#pragma once
#include "common/json/TypeName.h"
#include "engine/assets/Asset.h"
#include <utility>

namespace Korvane::Client {
using namespace Engine;

enum class UiTransitionMode {
    Animate,
    Skip,
    Hold // stays as it is for the time in which another element fades in above it, and then skips
};

/// The arguments that a screen is opened with. Derive a plain record to add more:
/// `MessageDialogState{.Message = "Welcome!"}`.
struct UiState {
    UiTransitionMode InTransition = UiTransitionMode::Animate, OutTransition = UiTransitionMode::Animate;
};

/// A state of any type, or none.
class AnyUiState {
public:
    AnyUiState() = default;
    template <std::derived_from<UiState> T>
    AnyUiState(T state)
        : _state(std::make_shared<T>(std::move(state))), _type(&typeId<T>),
          _throwAsOwnType([](UiState* stored) { throw static_cast<T*>(stored); }) {}

    explicit operator bool() const { return bool(_state); }
    /// Returns a default state if empty. Throws an InvalidCastException unless the state is a T or derived from it.
    template <class T> std::shared_ptr<T> As() const {
        if (!_state) return std::make_shared<T>();
        if (!std::is_same_v<T, UiState> && _type != &typeId<T> && !IsDerivedFrom<T>()) ThrowTypeMismatch(typeId<T>);
        return std::static_pointer_cast<T>(_state);
    }

private:
    /// States are aggregates without virtual functions, so only a handler can test for a base class at run time.
    template <class T> bool IsDerivedFrom() const {
        try {
            _throwAsOwnType(_state.get());
        } catch (const T*) {
            return true;
        } catch (...) {
            return false;
        }
        std::unreachable();
    }
    [[noreturn]] void ThrowTypeMismatch(const TypeId& wanted) const;
    std::shared_ptr<UiState> _state;
    const TypeId* _type = nullptr;
    void (*_throwAsOwnType)(UiState* stored) = nullptr;
};

/// Creates the state of a screen that is opened without one; needed only if the state has to be looked up. It is set in
/// the screen's blueprint: `"StateFactory": { "type": "CombatScreenStateFactory" }`.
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
