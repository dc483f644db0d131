#pragma once
#include "common/checks/Checks.h"
#include <functional>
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

/// Base of messages that tell who sent them, without keeping the sender alive.
class TinyMessageBase : public ITinyMessage {
public:
    explicit TinyMessageBase(const std::shared_ptr<void>& sender) : _Sender(Common::VerifyNotNull(sender, "sender")) {}
    std::shared_ptr<void> Sender() const override { return _Sender.lock(); }

private:
    std::weak_ptr<void> _Sender;
};

template <class TContent> struct GenericTinyMessage : TinyMessageBase {
    GenericTinyMessage(const std::shared_ptr<void>& sender, TContent content)
        : TinyMessageBase(sender), Content(std::move(content)) {}
    TContent Content;
};

/// Who receives it may cancel what the sender is about to do.
template <class TContent> struct CancellableGenericTinyMessage : GenericTinyMessage<TContent> {
    CancellableGenericTinyMessage(const std::shared_ptr<void>& sender, TContent content, std::function<void()> cancel)
        : GenericTinyMessage<TContent>(sender, std::move(content)),
          Cancel(Common::VerifyNotNull(cancel, "cancelAction")) {}
    std::function<void()> Cancel;
};

} // namespace Korvane::Client
