#pragma once
#include "common/errors/Log.h"
#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

namespace Common {

/// The type-erased subscriber list of an event.
class Subscribers {
public:
    struct Subscriber {
        virtual ~Subscriber() = default;
        std::uint64_t id = 0;
        bool subscribed = true;
    };
    virtual ~Subscribers() = default;

    /// Returns the subscriber's id, which this list never reuses.
    std::uint64_t Add(std::unique_ptr<Subscriber> subscriber) {
        _all.push_back(std::move(subscriber));
        return _all.back()->id = ++_lastId;
    }
    /// Unsubscribes immediately. During `ForEach`, the subscriber's destruction is deferred.
    virtual void Remove(std::uint64_t id);
    void RemoveAll();
    bool empty() const;

    /// Calls f for each subscriber, skipping those removed meanwhile. Those added meanwhile are visited only with
    /// `includeAdded`.
    template <class F> void ForEach(F f, bool includeAdded = false) {
        ++_callDepth;
        for (std::size_t i = 0, count = _all.size(); i < (includeAdded ? _all.size() : count); ++i)
            if (_all[i]->subscribed) f(*_all[i]);
        if (--_callDepth == 0 && _removed) EraseRemoved();
    }

private:
    void EraseRemoved();
    std::vector<std::unique_ptr<Subscriber>> _all;
    std::uint64_t _lastId = 0;
    int _callDepth = 0;
    bool _removed = false;
};

/// Keeps a callback subscribed for as long as it lives.
class Subscription {
public:
    Subscription() = default;
    Subscription(std::weak_ptr<Subscribers> event, std::uint64_t id) : _event(std::move(event)), _id(id) {}
    Subscription(Subscription&&) = default;
    Subscription& operator=(Subscription&& other) noexcept;
    ~Subscription() { End(); }
    void End();

private:
    std::weak_ptr<Subscribers> _event;
    std::uint64_t _id = 0;
};

/// An ordered list of callbacks. It may change during a call: removed callbacks are skipped, added ones wait for the
/// next call. An exception in a callback is logged and the others still run.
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
            all->ForEach([&](auto& each) {
                CatchAndLog("an event handler", [&] { static_cast<Callback&>(each).call(args...); });
            });
    }

private:
    struct Callback : Subscribers::Subscriber {
        explicit Callback(std::function<void(Args...)> call) : call(std::move(call)) {}
        std::function<void(Args...)> call;
    };
    std::shared_ptr<Subscribers> _subscribers;
};

} // namespace Common
