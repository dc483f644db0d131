#pragma once
#include "client/presentation/fighters/TargetView.h"

namespace Korvane::Client {

/// The fighters that an ability involves, as its animation sees them.
class AbilityViews {
public:
    virtual ~AbilityViews() = default;

    // ---- absent if there is no such fighter, or if it has no view
    virtual Ref<TargetView> AttackerView() const = 0;
    virtual Ref<TargetView> SelectedTargetView() const = 0;
    virtual const TargetViews& TargetsViews() const = 0;
};

} // namespace Korvane::Client
