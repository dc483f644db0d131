#pragma once
#include "client/foundation/messages/ITinyMessage.h"
#include "common/json/Describe.h"
#include "engine/scene/Ref.h"

namespace Engine {
class SceneObject;
}

namespace Korvane::Client {

/// The names are also the triggers of the camera rig's animator.
enum class CameraEventType { CameraLeftTrigger, CameraRightTrigger, CameraIntroTrigger, CameraLandingSkillTrigger };
DESCRIBE_ENUM(CameraEventType, CameraLeftTrigger, CameraRightTrigger, CameraIntroTrigger, CameraLandingSkillTrigger)

struct TriggerCameraEventMessage : SimpleTinyMessageBase {
    TriggerCameraEventMessage(CameraEventType eventType, float duration) : EventType(eventType), Duration(duration) {}
    CameraEventType EventType;
    float Duration; // in seconds
};

struct TriggerCameraShakeMessage : SimpleTinyMessageBase {
    TriggerCameraShakeMessage(float strength, float duration) : Strength(strength), Duration(duration) {}
    float Strength;
    float Duration; // in seconds
};

/// An absent target sends the camera back to neutral.
struct SetCameraFollowTargetMessage : SimpleTinyMessageBase {
    explicit SetCameraFollowTargetMessage(Engine::Ref<Engine::SceneObject> target) : Target(std::move(target)) {}
    Engine::Ref<Engine::SceneObject> Target;
};

} // namespace Korvane::Client
