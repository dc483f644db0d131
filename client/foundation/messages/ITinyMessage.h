#pragma once
#include <memory>

namespace Korvane::Client {

/// What travels on the message bus. Who subscribes to a base gets what derives from it too.
struct ITinyMessage {
    virtual ~ITinyMessage() = default;
    /// Absent when there is none, or it is gone.
    virtual std::shared_ptr<void> Sender() const = 0;
};

/// Base of messages that come from nobody in particular: nearly all.
struct SimpleTinyMessageBase : ITinyMessage {
    std::shared_ptr<void> Sender() const override { return nullptr; }
};

} // namespace Korvane::Client
