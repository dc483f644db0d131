#pragma once
#include "common/checks/Checks.h"
#include <functional>
#include <memory>

namespace Korvane::Client {

/// Base of all bus messages. A subscription to a base type also receives the derived types.
struct ITinyMessage {
    virtual ~ITinyMessage() = default;
    /// Null if there is no sender, or it has been destroyed.
    virtual std::shared_ptr<void> Sender() const = 0;
};

/// Base of messages without a sender, which nearly all are.
struct SimpleTinyMessageBase : ITinyMessage {
    std::shared_ptr<void> Sender() const override { return nullptr; }
};

/// Base of messages with a weak reference to their sender.
class TinyMessageBase : public ITinyMessage {
public:
    explicit TinyMessageBase(const std::shared_ptr<void>& sender) : _sender(Common::VerifyNotNull(sender, "sender")) {}
    std::shared_ptr<void> Sender() const override { return _sender.lock(); }

private:
    std::weak_ptr<void> _sender;
};

template <class TContent> struct GenericTinyMessage : TinyMessageBase {
    GenericTinyMessage(const std::shared_ptr<void>& sender, TContent content)
        : TinyMessageBase(sender), Content(std::move(content)) {}
    TContent Content;
};

/// A message whose receiver may cancel the sender's pending action. Not used by the app.
template <class TContent> struct CancellableGenericTinyMessage : GenericTinyMessage<TContent> {
    CancellableGenericTinyMessage(const std::shared_ptr<void>& sender, TContent content, std::function<void()> cancel)
        : GenericTinyMessage<TContent>(sender, std::move(content)),
          Cancel(Common::VerifyNotNull(cancel, "cancelAction")) {}
    std::function<void()> Cancel;
};

} // namespace Korvane::Client
