#pragma once
#include "client/widgets/indicators/PipView.h"

namespace Korvane::Client {
class FtueService;

/// Decides which badge a button shows: the banner wins over the pip, and neither shows during the tutorial.
class PipPresenterBase {
public:
    explicit PipPresenterBase(const FtueService& ftueService) : _ftueService(ftueService) {}
    virtual ~PipPresenterBase() = default;

    /// Does nothing without a view.
    virtual void UpdateStatus();

protected:
    virtual bool ShouldEnablePip() { return false; }
    virtual bool ShouldEnableBanner() { return false; }
    Ref<IPipView> View;

private:
    const FtueService& _ftueService;
};

} // namespace Korvane::Client
