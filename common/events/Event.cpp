#include "common/events/Event.h"
#include <algorithm>
#include <utility>

namespace Common {

void Subscribers::Remove(std::uint64_t id) {
    const auto found = std::ranges::find(_all, id, [](const auto& each) { return each->id; });
    if (found == _all.end()) return;
    (*found)->subscribed = false;
    EraseRemoved();
}

void Subscribers::RemoveAll() {
    for (auto& subscriber : _all) subscriber->subscribed = false;
    EraseRemoved();
}

bool Subscribers::empty() const { return std::ranges::none_of(_all, &Subscriber::subscribed); }

void Subscribers::EraseRemoved() {
    if (_callDepth > 0) return void(_removed = true);
    _removed = false;
    const auto removed = std::ranges::stable_partition(_all, &Subscriber::subscribed);
    // Their captures may own subscriptions to this list, so destroy them only after the list is consistent again.
    const std::vector<std::unique_ptr<Subscriber>> pending(std::move_iterator(removed.begin()),
                                                           std::move_iterator(removed.end()));
    _all.erase(removed.begin(), removed.end());
}

Subscription& Subscription::operator=(Subscription&& other) noexcept {
    End();
    _event = std::move(other._event);
    _id = other._id;
    return *this;
}

void Subscription::End() {
    if (const auto event = std::exchange(_event, {}).lock()) event->Remove(_id);
}

} // namespace Common
