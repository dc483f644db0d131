#pragma once
#include "common/container/Services.h"
#include "common/events/Event.h"

namespace Korvane::Client {

/// Gives every button the default click sound.
class ButtonSounds : public Common::IInitializable {
public:
    void Initialize() override;

private:
    Common::Subscription _clicked;
};

} // namespace Korvane::Client
