#pragma once
#include "common/events/Event.h"
#include <utility>

namespace Korvane::Client {
using namespace Common;
using Common::Event; // the game data has events too

/// A value that raises `Changed` on every `Set`, even if the value is the same.
template <class T> class ObservableValue {
public:
    ObservableValue() = default;
    ObservableValue(T value) : _value(std::move(value)) {}

    const T& Value() const { return _value; }
    operator const T&() const { return _value; }
    void Set(T value) {
        const auto previous = std::exchange(_value, std::move(value));
        Changed(previous, T(_value)); // a listener may set it again
    }

    Event<const T&, const T&> Changed; // with the previous and the current value

private:
    T _value{};
};

/// A value that raises `Changed` only when it differs from the previous one.
template <class T> class ChangingValue : public ObservableValue<T> {
public:
    using ObservableValue<T>::ObservableValue;
    void Set(T value) {
        if (value != this->Value()) ObservableValue<T>::Set(std::move(value));
    }
};

} // namespace Korvane::Client
