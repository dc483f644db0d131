#pragma once
#include "client/foundation/screens/UiId.h"
#include "client/foundation/screens/UiState.h"
#include "engine/scene/Component.h"

namespace Korvane::Client {

enum class UiType { Overlay, Screen, Dialog };
DESCRIBE_ENUM(UiType, Overlay, Screen, Dialog)

/// The axis that the canvas scales by once the element has been created.
enum class ForceAspectRatioAxis { None, ForceWidth, ForceHeight };
DESCRIBE_ENUM(ForceAspectRatioAxis, None, ForceWidth, ForceHeight)

/// How a screen, dialog or overlay behaves on the stack.
struct UiBlueprint {
    std::string Name; // for developers only
    UiId Id{};
    std::string TemplatePath; // below `content/resources/`
    UiType Type{};
    bool IsRoot = false;                     // "back" and "home" stop here
    bool ShouldHaveBackground = false;       // dims the elements below while it is on top
    bool ShouldHidePreviousSiblings = false; // hides the element directly below
    bool ShouldSkipHideAnimation = false;    // and does so at once
    bool ShouldSkipShowAnimation = false;    // reappears without animation when uncovered
    bool ShouldBlockInputHandler = false;    // no touch reaches the world or the elements below
    ForceAspectRatioAxis ForceAspectRatioCorrection{};
    BOOST_DESCRIBE_CLASS(UiBlueprint, (),
                         (Name, Id, TemplatePath, Type, IsRoot, ShouldHaveBackground, ShouldHidePreviousSiblings,
                          ShouldSkipHideAnimation, ShouldSkipShowAnimation, ShouldBlockInputHandler,
                          ForceAspectRatioCorrection),
                         (), ())
};

struct StateFactoryBoundUiBlueprint : UiBlueprint {
    std::shared_ptr<const UiStateFactory> StateFactory; // none: a new state of the screen's own type
    BOOST_DESCRIBE_CLASS(StateFactoryBoundUiBlueprint, (UiBlueprint), (StateFactory), (), ())
};

/// Holds the blueprint on the template of a screen that is loaded from a bundle.
class UiBlueprintComponent : public Component {
public:
    UiBlueprint Blueprint;
    BOOST_DESCRIBE_CLASS(UiBlueprintComponent, (Component), (Blueprint), (), ())
};

/// "UI/UISettings": the blueprints of all elements packaged with the app.
struct UiRepository : Asset {
    /// Null when there is none.
    const StateFactoryBoundUiBlueprint* Get(UiId id) const;
    BOOST_DESCRIBE_CLASS(UiRepository, (Asset), (), (), (_uis))

private:
    std::vector<StateFactoryBoundUiBlueprint> _uis;
};

} // namespace Korvane::Client
