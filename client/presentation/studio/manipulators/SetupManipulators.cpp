/*
 * Places an attached view by its photo studio data and sets an integer parameter on its animator.
 * Each manipulator casts the model to the view type it handles, then hands it to the shared setup
 * or refuses it. The animator is kept, so that enabling the manipulator can set the parameter
 * again.
 */
#include "client/presentation/studio/manipulators/SetupManipulators.h"
#include "client/foundation/log/ILog.h"
#include "client/presentation/fighters/CharacterView.h"
#include "client/presentation/rewards/GachaView.h"
#include "engine/animation/animator/Animator.h"

namespace Korvane::Client {

void PhotoStudioModelSetupManipulatorBase::SetUp(const TargetView& view, const Ref<Animator>& animator) {
    _animator = animator;
    SetIdleAnimation();
    const auto& data = view.Data().PhotoStudioData;
    // The offset adds to the position that the view already has, while rotation and scale replace
    // the old values.
    view.object().position += data.Offset;
    view.object().angles = data.Rotation;
    view.object().scale = data.Scale;
}

void PhotoStudioModelSetupManipulatorBase::Refuse(std::string_view expectedType) {
    // Forgets the animator of an earlier model, so that a later enabling leaves that one alone.
    _animator = {};
    Log::Instance().Warning("Trying to manipulate a non-" + std::string(expectedType) + " object");
}

void PhotoStudioModelSetupManipulatorBase::SetIdleAnimation() const {
    if (_animator && !_animationParameterName.empty())
        _animator->SetInteger(_animationParameterName, _animationParameterValue);
}

void PhotoStudioModelCharacterViewSetupManipulator::OnModelAttached(Component& model) {
    const auto* view = dynamic_cast<const CharacterView*>(&model);
    view ? SetUp(*view, view->Components().Animator) : Refuse("CharacterView");
}

void PhotoStudioModelGachaViewSetupManipulator::OnModelAttached(Component& model) {
    const auto* view = dynamic_cast<const GachaView*>(&model);
    view ? SetUp(*view, view->Animator()) : Refuse("GachaView");
}

} // namespace Korvane::Client
