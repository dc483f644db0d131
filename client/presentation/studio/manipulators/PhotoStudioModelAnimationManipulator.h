#pragma once
#include "client/presentation/studio/PhotoStudioModelAnchor.h"

namespace Engine {
class Animator;
}

namespace Korvane::Client {

/// Passes triggers and parameters on to the attached model's animator. Empty names are refused.
class PhotoStudioModelAnimationManipulator : public PhotoStudioModelManipulatorBase {
public:
    void OnModelAttached(Component& model) override;

    void SetAnimatorTrigger(const std::string& animationTrigger) const;
    void SetAnimatorParameter(const std::string& parameterName, int value) const;
    void ResetAnimationTrigger(const std::string& parameterName) const;

    BOOST_DESCRIBE_CLASS(PhotoStudioModelAnimationManipulator, (PhotoStudioModelManipulatorBase), (), (), ())

private:
    Ref<Animator> _animator;
};

} // namespace Korvane::Client
