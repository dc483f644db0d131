#pragma once
#include "engine/animation/Timeline.h"
#include "engine/stage/Camera.h"

namespace Engine {

class World;

/// A place from which the real camera may look, chosen by its `CameraBrain` while this is active.
class VirtualCamera : public Component {
public:
    int priority = 10;
    Lens lens;
    Ref<SceneObject> lookAt; // none: it looks the way its object is turned

    BOOST_DESCRIBE_CLASS(VirtualCamera, (Component), (priority, lens, lookAt), (), ())

protected:
    void Enabled() override;
    void Disabled() override;
};

/// Holds the real camera on its object where the live virtual camera stands: of the active ones the one with the
/// highest priority, among equals the one that was activated last. With none it returns to its own place.
///
/// When the live one changes, the real camera blends there from wherever it is. So put it on the target's place first,
/// and the change is instant.
class CameraBrain : public Component {
public:
    float blendTime = 2;
    Ref<VirtualCamera> Live() const { return _live; }

    /// Comes before all priorities, until it is given back with an absent one.
    void Hold(const Ref<VirtualCamera>& camera) { _held = camera; }

    static void AdvanceAll(World& world);
    BOOST_DESCRIBE_CLASS(CameraBrain, (Component), (blendTime), (), ())

protected:
    void Enabled() override;
    void Disabled() override;

private:
    struct View {
        vec3 position{0};
        quat rotation{1, 0, 0, 0};
        Lens lens;
    };
    void Follow(const Ref<VirtualCamera>& chosen, double now);
    View Target() const;

    Ref<VirtualCamera> _live, _held;
    bool _away = false, _returns = false; // from and to its own place
    struct {
        vec3 position{0}, angles{0};
        Lens lens;
    } _own;
    View _from; // where the blend began
    double _start = 0;
};

/// Gives the view to a virtual camera while it plays. Its track is bound to the brain.
struct VirtualCameraClip : ClipAsset {
    Exposed<VirtualCamera> camera;
    std::unique_ptr<ClipBehaviour> Make(const ClipContext& context) const override;
    TrackTarget Target() const override { return TrackTarget::CameraBrain; }
    BOOST_DESCRIBE_CLASS(VirtualCameraClip, (ClipAsset), (camera), (), ())
};

} // namespace Engine
