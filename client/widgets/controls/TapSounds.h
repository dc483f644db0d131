#pragma once
#include "common/container/Services.h"
#include "common/events/Event.h"

namespace Korvane::Client {

/// Gives the default click sound to everything that takes a tap, except for buttons that are switched off.
class TapSounds : public Common::IInitializable {
public:
    void Initialize() override;

private:
    Common::Subscription _clicked;
};

} // namespace Korvane::Client
