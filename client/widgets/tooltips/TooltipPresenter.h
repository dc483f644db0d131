#pragma once
#include "engine/ui/Graphic.h"

namespace Korvane::Client {
using namespace Engine;

/// Lays out a part of a tooltip and moves it to a world position, as far as it stays inside its parent.
void PlaceInParent(SceneObject& part, vec3 position);

/// The bubble of a tooltip.
class TooltipInfoContainer : public Component {
public:
    /// Without a colour the title keeps the one it has.
    void Set(std::string title, std::string description, std::optional<Color> titleColor = {});
    /// Hides the title for good.
    void Set(std::string description);
    void SetPosition(vec3 position) { PlaceInParent(object(), position); }
    BOOST_DESCRIBE_CLASS(TooltipInfoContainer, (Component), (), (), (_title, _description))

private:
    Ref<Label> _title, _description;
};

/// A title and a text in a bubble, with an arrow to a world position. This object moves to the height of that position,
/// and the bubble stays inside it.
class TooltipPresenter : public Component {
public:
    void Initialize() { Show(false); }
    void Show(bool state) { object().SetActive(state); }
    void Set(vec3 position, std::string title, std::string description, std::optional<Color> titleColor = {});
    /// Without a title. `HasChanged` does not remember it.
    void Set(vec3 position, std::string description);
    /// Whether this differs from what was last set with a title.
    bool HasChanged(vec3 position, std::string_view title, std::string_view description) const;
    BOOST_DESCRIBE_CLASS(TooltipPresenter, (Component), (), (), (_infoContainer, _arrowTransform))

private:
    void SetPositions(vec3 position);

    Ref<TooltipInfoContainer> _infoContainer;
    Ref<SceneObject> _arrowTransform;
    std::string _currentTitle, _currentDescription;
    vec3 _currentPosition{0};
};

} // namespace Korvane::Client
