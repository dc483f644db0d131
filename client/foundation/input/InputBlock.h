#pragma once
#include "engine/scene/Component.h"

namespace Korvane::Client {

/// While it runs on a canvas that is shown, no touch moves the world and the back key does nothing. For objects
/// outside the UI stack; those on it have `UiBlueprint::ShouldBlockInputHandler`.
class InputBlock : public Engine::Component {
public:
    static bool IsAnyShown();
    BOOST_DESCRIBE_CLASS(InputBlock, (Engine::Component), (), (), ())

private:
    void Enabled() override;
    void Disabled() override;
};

} // namespace Korvane::Client
