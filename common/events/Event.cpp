#include "common/events/Event.h"
#include <algorithm>
#include <utility>

namespace Common {

void Subscribers::Remove(std::uint64_t number) {
    const auto found = std::ranges::find(_all, number, [](const auto& each) { return each->number; });
    if (found == _all.end()) return;
    (*found)->subscribed = false;
    Sweep();
}

void Subscribers::RemoveAll() {
    for (auto& subscriber : _all) subscriber->subscribed = false;
    Sweep();
}

bool Subscribers::empty() const { return std::ranges::none_of(_all, &Subscriber::subscribed); }

void Subscribers::Sweep() {
    if (_calls > 0) return void(_removed = true);
    _removed = false;
    const auto gone = std::ranges::stable_partition(_all, &Subscriber::subscribed);
    // What they hold may have subscriptions of its own here, so they go when the list is in order again.
    const std::vector<std::unique_ptr<Subscriber>> last(std::move_iterator(gone.begin()),
                                                        std::move_iterator(gone.end()));
    _all.erase(gone.begin(), gone.end());
}

Subscription& Subscription::operator=(Subscription&& other) noexcept {
    End();
    _event = std::move(other._event);
    _number = other._number;
    return *this;
}

void Subscription::End() {
    if (const auto event = std::exchange(_event, {}).lock()) event->Remove(_number);
}

} // namespace Common
