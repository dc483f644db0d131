#pragma once
#include "engine/animation/timeline/Timeline.h"
#include "engine/stage/Camera.h"
#include <optional>

namespace Engine {

class World;

/// A pose and lens that a `CameraBrain` can apply to the real camera while this component is active.
class VirtualCamera : public Component {
public:
    int priority = 10;
    Lens lens;
    Ref<SceneObject> lookAt; // absent: uses its object's rotation

    BOOST_DESCRIBE_CLASS(VirtualCamera, (Component), (priority, lens, lookAt), (), ())

protected:
    void Enabled() override;
    void Disabled() override;
};

/// While it is active, its object's local position and angles are added to the pose that a `CameraBrain` takes from any
/// virtual camera, in the camera's own space. Animate the object to shake the camera.
class CameraOffset : public Component {
    BOOST_DESCRIBE_CLASS(CameraOffset, (Component), (), (), ())

protected:
    void Enabled() override;
    void Disabled() override;
};

/// Moves the real camera on its object to the live virtual camera: the active one with the highest priority, or among
/// equals the one activated last. Without one, the real camera returns to its original pose.
///
/// When the live camera changes, the real camera blends from its current pose. For an instant cut, move it to the
/// target's pose first.
class CameraBrain : public Component {
public:
    float blendTime = 2;
    Ref<VirtualCamera> Live() const { return _live; }

    /// Overrides all priorities, without the brain's own blend: the weight mixes it with the live camera. Pass an
    /// absent reference to clear it.
    void SetOverride(const Ref<VirtualCamera>& camera, float weight = 1);

    static void AdvanceAll(World& world);
    BOOST_DESCRIBE_CLASS(CameraBrain, (Component), (blendTime), (), ())

protected:
    void Enabled() override;
    void Disabled() override;

private:
    struct Pose {
        vec3 position{0};
        quat rotation{1, 0, 0, 0};
        Lens lens;
    };
    void Follow(const Ref<VirtualCamera>& chosen, double now);
    /// Of the live camera, or else the original one.
    Pose TargetPose() const;
    Pose CurrentPose() const;
    void SetPose(const Pose& pose) const;
    void ApplyOverrideAndOffsets();
    static Pose PoseOf(const VirtualCamera& camera);
    static Pose BlendPoses(const Pose& from, const Pose& to, float progress);

    Ref<VirtualCamera> _live, _override;
    float _overrideWeight = 1;
    std::optional<Pose> _unmodifiedPose;         // while an override or an offset is applied on top of it
    bool _displaced = false, _returning = false; // relative to `_homePose`
    struct {
        vec3 position{0}, angles{0};
        Lens lens;
    } _homePose;
    Pose _from; // where the blend began
    double _start = 0;
};

/// Shows a virtual camera while the clip plays, blending by the clip's ease. Its track is bound to the brain.
struct VirtualCameraClip : ClipAsset {
    Exposed<VirtualCamera> camera;
    std::unique_ptr<ClipBehaviour> Make(const ClipContext& context) const override;
    TrackTarget Target() const override { return TrackTarget::CameraBrain; }
    BOOST_DESCRIBE_CLASS(VirtualCameraClip, (ClipAsset), (camera), (), ())
};

} // namespace Engine
