#pragma once
#include "common/tasks/Task.h"
#include "engine/scene/Ref.h"

namespace Korvane::Client {
using namespace Common;

class PurchaseDialogViewBase;

/// The presenter of a dialog that asks once whether to buy.
class ConfirmationPresenterBase : public std::enable_shared_from_this<ConfirmationPresenterBase> {
protected:
    /// Calls `setup` at once, then waits for a button: true for the purchase button. The dialog has closed when the
    /// task ends, also if `setup` throws.
    Task<bool> WaitForConfirmationAsync(Engine::Ref<PurchaseDialogViewBase> view, std::function<void()> setup);
};

} // namespace Korvane::Client
