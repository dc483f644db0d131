#pragma once
#include "common/events/Event.h"
#include <utility>

namespace Korvane::Client {
using namespace Common;
using Common::Event; // the game data has events too

/// A value that tells who listens each time it is set, also when it stays the same.
template <class T> class AnnouncedValue {
public:
    AnnouncedValue() = default;
    AnnouncedValue(T value) : _value(std::move(value)) {}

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

/// A value that tells who listens when it becomes another one.
template <class T> class ChangingValue : public AnnouncedValue<T> {
public:
    using AnnouncedValue<T>::AnnouncedValue;
    void Set(T value) {
        if (value != this->Value()) AnnouncedValue<T>::Set(std::move(value));
    }
};

} // namespace Korvane::Client
