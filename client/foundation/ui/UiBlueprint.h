#pragma once
#include "client/foundation/ui/UiId.h"
#include "client/foundation/ui/UiState.h"
#include "engine/scene/Component.h"

namespace Korvane::Client {

enum class UiType { Overlay, Screen, Dialog };
DESCRIBE_ENUM(UiType, Overlay, Screen, Dialog)

/// By what the canvas scales, counted from the creation of the element on.
enum class ForceAspectRatioAxis { None, ForceWidth, ForceHeight };
DESCRIBE_ENUM(ForceAspectRatioAxis, None, ForceWidth, ForceHeight)

/// How a screen, dialog or overlay behaves among the others.
struct UiBlueprint {
    std::string Name; // for those who make the game
    UiId Id{};
    std::string TemplatePath; // below `content/resources/`
    UiType Type{};
    bool IsRoot = false;                     // "back" and "home" stop here
    bool ShouldHaveBackground = false;       // what lies below is dimmed while it is on top
    bool ShouldHidePreviousSiblings = false; // hides the element directly below
    bool ShouldSkipHideAnimation = false;    // and does so at once
    bool ShouldSkipShowAnimation = false;    // is back at once when what lay above is gone
    bool ShouldBlockInputHandler = false;    // no touch reaches the world or what lies below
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

/// Stands on the template of a screen that comes from a bundle.
class UiBlueprintComponent : public Component {
public:
    UiBlueprint Blueprint;
    BOOST_DESCRIBE_CLASS(UiBlueprintComponent, (Component), (Blueprint), (), ())
};

/// "UI/UISettings": all elements that the app brings along.
struct UiRepository : Asset {
    /// Null when there is none.
    const StateFactoryBoundUiBlueprint* Get(UiId id) const;
    BOOST_DESCRIBE_CLASS(UiRepository, (Asset), (), (), (_uis))

private:
    std::vector<StateFactoryBoundUiBlueprint> _uis;
};

} // namespace Korvane::Client
