#pragma once
#include "client/foundation/ui/UiBase.h"

namespace Korvane::Client {

/// The gateway cannot be reached any more. Nothing closes it: it lies over everything, and the player has to start the
/// game again.
class ConnectionErrorDialogView : public UiBase {
public:
    BOOST_DESCRIBE_CLASS(ConnectionErrorDialogView, (UiBase), (), (), ())

private:
    void InitializeInternal() override;
    void Updated() override;
};

} // namespace Korvane::Client
