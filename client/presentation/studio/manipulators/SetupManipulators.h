#pragma once
#include "client/presentation/studio/PhotoStudioModelAnchor.h"

namespace Engine {
class Animator;
}

namespace Korvane::Client {

class TargetView;

/// Gives an attached view its idle pose, and the placement that its data asks for. Other models are refused with a
/// warning.
class PhotoStudioModelSetupManipulatorBase : public PhotoStudioModelManipulatorBase {
public:
    BOOST_DESCRIBE_CLASS(PhotoStudioModelSetupManipulatorBase, (PhotoStudioModelManipulatorBase), (), (),
                         (_animationParameterName, _animationParameterValue))

protected:
    void SetUp(const TargetView& view, const Ref<Animator>& animator);
    void Refuse(std::string_view expectedType);

private:
    void Enabled() override { SetIdleAnimation(); }
    void SetIdleAnimation() const;

    std::string _animationParameterName = "IdleIndex"; // empty: none is set
    int _animationParameterValue = 3;
    Ref<Animator> _animator;
};

class PhotoStudioModelCharacterViewSetupManipulator : public PhotoStudioModelSetupManipulatorBase {
public:
    void OnModelAttached(Component& model) override;
    BOOST_DESCRIBE_CLASS(PhotoStudioModelCharacterViewSetupManipulator, (PhotoStudioModelSetupManipulatorBase), (), (),
                         ())
};

class PhotoStudioModelGachaViewSetupManipulator : public PhotoStudioModelSetupManipulatorBase {
public:
    void OnModelAttached(Component& model) override;
    BOOST_DESCRIBE_CLASS(PhotoStudioModelGachaViewSetupManipulator, (PhotoStudioModelSetupManipulatorBase), (), (), ())
};

} // namespace Korvane::Client
