/*
 * Remembers the animator of the latest attached model and forwards triggers and integer parameters
 * to it. A model must be attached before the setters are called, since they use that animator
 * directly.
 */
#include "client/presentation/studio/manipulators/PhotoStudioModelAnimationManipulator.h"
#include "client/presentation/fighters/CharacterView.h"
#include "common/checks/Checks.h"
#include "engine/animation/animator/Animator.h"

namespace Korvane::Client {

void PhotoStudioModelAnimationManipulator::OnModelAttached(Component& model) {
    const auto* view = dynamic_cast<const CharacterView*>(&model);
    // A `CharacterView` names its own animator, which takes precedence. Other models make the cast
    // yield null, and the search through the children below takes over.
    _animator = view ? view->Components().Animator : nullptr;
    if (!_animator) _animator = model.object().GetInChildren<Animator>(true);
}

void PhotoStudioModelAnimationManipulator::SetAnimatorTrigger(const std::string& animationTrigger) const {
    // The name is checked before the animator is touched, so an empty one changes nothing there.
    VerifyNotEmpty(animationTrigger, "animationTrigger");
    _animator->SetTrigger(animationTrigger);
}

void PhotoStudioModelAnimationManipulator::SetAnimatorParameter(const std::string& parameterName, int value) const {
    VerifyNotEmpty(parameterName, "parameterName");
    _animator->SetInteger(parameterName, value);
}

void PhotoStudioModelAnimationManipulator::ResetAnimationTrigger(const std::string& parameterName) const {
    VerifyNotEmpty(parameterName, "parameterName");
    _animator->ResetTrigger(parameterName);
}

} // namespace Korvane::Client
