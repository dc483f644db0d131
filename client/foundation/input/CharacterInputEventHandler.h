#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Callback.h"

namespace Korvane::Client {
using namespace Engine;

/// Tells the view of a hero when the player taps him, or keeps a finger on him.
class CharacterInputEventHandler : public PointerHandler {
public:
    static constexpr double HoldThreshold = 2; // seconds
    Callback OnClickCallback, OnHoldCallback;

    bool Takes(PointerKind kind) const override;
    void On(PointerKind kind, const PointerEvent& event) override;
    BOOST_DESCRIBE_CLASS(CharacterInputEventHandler, (PointerHandler), (), (), ())

private:
    std::optional<double> _pressStartTime; // none: there is no hold, or it has been told
};

} // namespace Korvane::Client
