#pragma once
#include "engine/stage/ParticleSystem.h"
#include "engine/ui/Graphic.h"

namespace Korvane::Client {
using namespace Engine;
struct ColorSettings;

/// A hero's stars: `parts/StarBar`.
class StarsProgressBar : public Component {
public:
    /// Without settings it loads the game's.
    void Initialize(std::shared_ptr<const ColorSettings> colorSettings = {});
    void RebuildLayout() { UpdateLayout(object()); }

    void SetProgress(int stars);
    /// Clamps the progress to between one and all stars.
    void CheckProgress();
    bool IsMaxStars() const { return _progress >= std::ssize(_stars); }
    /// Makes the newest star pop, with a burst of particles.
    void PlayEffect();
    BOOST_DESCRIBE_CLASS(StarsProgressBar, (Component), (), (), (_stars, _effect, _scaleEffect, _scaleDuration))

private:
    Routine Pop(Ref<SceneObject> star);

    std::vector<Ref<Image>> _stars;
    Ref<ParticleSystem> _effect;
    Curve _scaleEffect; // added to the star's scale
    float _scaleDuration = 0.5f;
    std::shared_ptr<const ColorSettings> _colorSettings;
    int _progress = 0;
};

} // namespace Korvane::Client
