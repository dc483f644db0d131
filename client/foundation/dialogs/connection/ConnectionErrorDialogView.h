#pragma once
#include "client/foundation/screens/UiBase.h"

namespace Korvane::Client {
class ITinyMessengerService;

/// Shown when the gateway is unreachable. It stays on top of everything and cannot be closed: the player has to restart
/// the game.
class ConnectionErrorDialogView : public UiBase {
public:
    void Construct(ITinyMessengerService& messenger) { _messenger = &messenger; }
    BOOST_DESCRIBE_CLASS(ConnectionErrorDialogView, (UiBase), (), (), ())

private:
    void InitializeInternal() override;
    void Updated() override;
    ITinyMessengerService* _messenger = nullptr;
};

} // namespace Korvane::Client
