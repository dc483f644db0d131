#pragma once
#include "engine/ui/Graphic.h"
#include "model/abilities/Ability.h"

namespace Korvane::Client {
using namespace Engine;

/// The text with the values of one level, counted from 1, if the ability has one.
const std::string& DescriptionAtLevel(const Model::Ability& ability, int level);

/// Explains an ability in a bubble above a point. The bubble stays within the width of this object.
class AbilityTooltipPresenter : public Component {
public:
    void Show(bool state) { object().SetActive(state); }
    /// `position` is in world space. `level` counts from 1 and selects the description.
    void Set(vec3 position, const Model::Ability& ability, int level);
    BOOST_DESCRIBE_CLASS(AbilityTooltipPresenter, (Component), (), (),
                         (_infoContainer, _arrowTransform, _title, _description, _cooldownInfo, _cooldownText))

private:
    void SetPositions(vec3 position);

    Ref<SceneObject> _infoContainer, _arrowTransform, _cooldownInfo;
    Ref<Label> _title, _description, _cooldownText;
};

} // namespace Korvane::Client
