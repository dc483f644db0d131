#pragma once
#include "engine/ui/Graphic.h"

namespace Korvane::Client {
using namespace Engine;

/// One star of a battle's rating.
class BannerStar : public Component {
public:
    /// Pops up dark, in the order of the indices. An earned one is then lit.
    void PlayAnimation(bool isSuccess, int starIndex);
    /// Lights it with a punch away from its parent's origin. Does nothing while it is inactive.
    void PlaySuccess(float punchDelay);
    /// In degrees: it tilts outwards.
    static float GetRotation(float punchX);
    BOOST_DESCRIBE_CLASS(BannerStar, (Component), (), (), (_image, _effect))

private:
    void Created() override;
    Routine ShowEffect(float delay);

    Ref<Image> _image;
    Ref<SceneObject> _effect;
    vec3 _startPosition{0}, _startScale{1};
    Color _originalColor;
};

} // namespace Korvane::Client
