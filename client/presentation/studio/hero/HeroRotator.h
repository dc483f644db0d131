#pragma once
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;

class PhotoStudioCharacterViewPresenter;

struct HeroRotationConfiguration {
    float Sensitivity = 1;       // degrees for each pixel dragged
    float Smoothing = 0.125f;    // smooth time of the slowing down, in seconds
    float MaxRotationSpeed = 25; // degrees in each frame
    float MaxDizzySpeed = 350;   // the fastest that the dizzy sum decays
    std::string DizzyAnimationTrigger = "IncapacitatedTrigger";
    float DizzySpinWindow = 0.3f;        // smooth time of that decay, in seconds
    float DizzyVelocityThreshold = 1000; // the sum of spin steps that makes the hero dizzy
    bool AllowRotating = true;
    bool AllowDizziness = true;
};
BOOST_DESCRIBE_STRUCT(HeroRotationConfiguration, (),
                      (Sensitivity, Smoothing, MaxRotationSpeed, MaxDizzySpeed, DizzyAnimationTrigger, DizzySpinWindow,
                       DizzyVelocityThreshold, AllowRotating, AllowDizziness))

/// Turns horizontal drags into a spin of the presenter's hero that slows down by itself.
class HeroRotator {
public:
    HeroRotator(const HeroRotationConfiguration& config, Ref<PhotoStudioCharacterViewPresenter> presenter)
        : _config(config), _characterViewPresenter(std::move(presenter)) {}

    void OnDrag(float pixels);
    /// Call both once a frame, in this order.
    void ReduceVelocities();
    void RotateHero() const;

private:
    const HeroRotationConfiguration& _config;
    const Ref<PhotoStudioCharacterViewPresenter> _characterViewPresenter;
    float _rotationVelocity = 0, _referenceVelocity = 0;   // the spin step, and its smoothing state
    float _dizzyVelocity = 0, _dizzyReferenceVelocity = 0; // the dizzy sum, and its smoothing state
};

} // namespace Korvane::Client
