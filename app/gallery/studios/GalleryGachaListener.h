#pragma once
#include "engine/scene/Component.h"

namespace Korvane {
using namespace Engine;

/// Sets the trigger "Result" or "CloseButton" of its object's animator for the two gacha messages, which the game
/// itself does not listen to.
class GalleryGachaListener : public Component {
    void Created() override;
    BOOST_DESCRIBE_CLASS(GalleryGachaListener, (Component), (), (), ())
};

} // namespace Korvane
