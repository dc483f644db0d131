#include "client/widgets/tooltips/TooltipPresenter.h"
#include "client/foundation/objects/UiRectExtensions.h"

namespace Korvane::Client {

void PlaceInParent(SceneObject& part, vec3 position) {
    UpdateLayout(*part.parent());
    part.SetWorldPosition(position);
    ClampToParent(part);
}

void TooltipInfoContainer::Set(std::string title, std::string description, std::optional<Color> titleColor) {
    _title->text = std::move(title);
    _description->text = std::move(description);
    if (titleColor) _title->color = *titleColor;
}

void TooltipInfoContainer::Set(std::string description) {
    _title->object().SetActive(false);
    _description->text = std::move(description);
}

void TooltipPresenter::Set(vec3 position, std::string title, std::string description, std::optional<Color> titleColor) {
    _currentPosition = position;
    _currentTitle = std::move(title);
    _currentDescription = std::move(description);
    _infoContainer->Set(_currentTitle, _currentDescription, titleColor);
    SetPositions(position);
}

void TooltipPresenter::Set(vec3 position, std::string description) {
    _infoContainer->Set(std::move(description));
    SetPositions(position);
}

bool TooltipPresenter::HasChanged(vec3 position, std::string_view title, std::string_view description) const {
    return position != _currentPosition || title != _currentTitle || description != _currentDescription;
}

void TooltipPresenter::SetPositions(vec3 position) {
    const vec3 own = object().WorldPosition();
    object().SetWorldPosition({own.x, position.y, own.z});
    _infoContainer->SetPosition(position);
    PlaceInParent(*_arrowTransform, position);
}

} // namespace Korvane::Client
