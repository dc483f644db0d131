#pragma once
#include "client/widgets/tooltips/TooltipPresenter.h"
#include "model/abilities/Ability.h"

namespace Korvane::Client {

/// The line of a tooltip that tells an ability's cooldown.
class AbilityInfoCooldownView : public Component {
public:
    /// "{0}" stands for the number of turns.
    void Initialize(std::string format) { _format = std::move(format); }
    void Show(bool state) { object().SetActive(state); }
    void Set(int cooldown);
    BOOST_DESCRIBE_CLASS(AbilityInfoCooldownView, (Component), (), (), (_text))

private:
    Ref<Label> _text;
    std::string _format = "{0}";
};

/// The bubble with an ability's name, description and cooldown, if it has one.
class AbilityTooltipInfoContainer : public Component {
public:
    void Initialize() { _cooldownInfo->Initialize("{0} Turn(s)"); }
    void Set(const Model::Ability& ability);
    void SetPosition(vec3 position) { PlaceInParent(object(), position); }
    BOOST_DESCRIBE_CLASS(AbilityTooltipInfoContainer, (Component), (), (), (_title, _description, _cooldownInfo))

private:
    void SetCooldownInfo(int cooldown);

    Ref<Label> _title, _description;
    Ref<AbilityInfoCooldownView> _cooldownInfo;
};

/// Explains an ability in a bubble with an arrow to a world position. Both stay inside this object.
class AbilityTooltipPresenter : public Component {
public:
    void Initialize() { _infoContainer->Initialize(); }
    void Show(bool state) { object().SetActive(state); }
    void Set(vec3 position, const Model::Ability& ability);
    BOOST_DESCRIBE_CLASS(AbilityTooltipPresenter, (Component), (), (), (_infoContainer, _arrowTransform))

private:
    Ref<AbilityTooltipInfoContainer> _infoContainer;
    Ref<SceneObject> _arrowTransform;
};

} // namespace Korvane::Client
