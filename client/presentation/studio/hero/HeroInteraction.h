#pragma once
#include "client/presentation/studio/hero/HeroRotator.h"
#include "client/presentation/studio/hero/HeroTapTrigger.h"
#include "engine/input/Pointer.h"

namespace Korvane::Client {

/// Lets the player poke and spin the hero of a studio. It sits on, or above, a graphic that receives the pointer.
class HeroInteraction : public PointerHandler {
public:
    /// Forgets all taps, cooldowns and spin. Also runs when the component is created.
    void Initialize();

    bool Handles(PointerEventType type) const override;
    void OnPointer(PointerEventType type, const PointerEvent& event) override;

    BOOST_DESCRIBE_CLASS(HeroInteraction, (PointerHandler), (), (),
                         (_tapConfig, _rotationConfig, _characterViewPresenter))

private:
    void Created() override { Initialize(); }
    void Updated() override;

    HeroTapConfiguration _tapConfig;
    HeroRotationConfiguration _rotationConfig;
    Ref<PhotoStudioCharacterViewPresenter> _characterViewPresenter;
    std::optional<HeroTapTrigger> _heroTapper;
    std::optional<HeroRotator> _heroRotator;
};

} // namespace Korvane::Client
