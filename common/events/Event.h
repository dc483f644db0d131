#pragma once
#include "common/errors/Log.h"
#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

namespace Common {

/// The subscribers of one event, whatever its arguments are.
class Subscribers {
public:
    struct Subscriber {
        virtual ~Subscriber() = default;
        std::uint64_t number = 0;
        bool subscribed = true;
    };
    virtual ~Subscribers() = default;

    /// Returns the number that it alone ever has here.
    std::uint64_t Add(std::unique_ptr<Subscriber> subscriber) {
        _all.push_back(std::move(subscriber));
        return _all.back()->number = ++_last;
    }
    /// At once, or after the call that is under way.
    virtual void Remove(std::uint64_t number);
    void RemoveAll();
    bool empty() const;

    /// Calls f for all that are there now, or come meanwhile if they count too, and still are when their turn comes.
    template <class F> void ForEach(F f, bool newOnesToo = false) {
        ++_calls;
        for (std::size_t i = 0, count = _all.size(); i < (newOnesToo ? _all.size() : count); ++i)
            if (_all[i]->subscribed) f(*_all[i]);
        if (--_calls == 0 && _removed) Sweep();
    }

private:
    void Sweep();
    std::vector<std::unique_ptr<Subscriber>> _all;
    std::uint64_t _last = 0;
    int _calls = 0;
    bool _removed = false;
};

/// Keeps a callback subscribed for as long as it lives.
class Subscription {
public:
    Subscription() = default;
    Subscription(std::weak_ptr<Subscribers> event, std::uint64_t number) : _event(std::move(event)), _number(number) {}
    Subscription(Subscription&&) = default;
    Subscription& operator=(Subscription&& other) noexcept;
    ~Subscription() { End(); }
    void End();

private:
    std::weak_ptr<Subscribers> _event;
    std::uint64_t _number = 0;
};

/// An ordered list of callbacks. It may change while it is being called: what has ended is not called any more, what
/// is new waits for the next call. A callback that fails does not keep the others from running.
template <class... Args> class Event {
public:
    Event() = default;
    Event(Event&&) = default;
    Event& operator=(Event&&) = default;
    ~Event() {
        if (_subscribers) _subscribers->RemoveAll();
    }

    [[nodiscard]] Subscription Subscribe(std::function<void(Args...)> callback) {
        if (!_subscribers) _subscribers = std::make_shared<Subscribers>();
        return Subscription(_subscribers, _subscribers->Add(std::make_unique<Callback>(std::move(callback))));
    }

    bool HasSubscribers() const { return _subscribers && !_subscribers->empty(); }

    void operator()(Args... args) const {
        if (const auto all = _subscribers) // a callback may destroy the event
            all->ForEach([&](auto& each) { Guard("an event", [&] { static_cast<Callback&>(each).call(args...); }); });
    }

private:
    struct Callback : Subscribers::Subscriber {
        explicit Callback(std::function<void(Args...)> call) : call(std::move(call)) {}
        std::function<void(Args...)> call;
    };
    std::shared_ptr<Subscribers> _subscribers;
};

} // namespace Common
