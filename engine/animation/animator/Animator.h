#pragma once
#include "engine/animation/animator/AnimatorController.h"

namespace Engine {

class ClipPlayback;
class World;

/// An animation state machine: plays the current state's animation and follows the controller's transitions. Parameters
/// that the controller does not use are ignored.
class Animator : public Component {
public:
    std::shared_ptr<const AnimatorController> controller;
    float speed = 1;

    Animator();
    ~Animator() override;

    /// The trigger stays set until a transition consumes it.
    void SetTrigger(const std::string& name) { _parameters[name] = 1; }
    void ResetTrigger(const std::string& name) { _parameters[name] = 0; }
    void SetBool(const std::string& name, bool value) { _parameters[name] = value; }
    void SetInteger(const std::string& name, int value) { _parameters[name] = float(value); }
    void SetFloat(const std::string& name, float value) { _parameters[name] = value; }
    float GetFloat(const std::string& name) const;

    /// The current state. A trigger changes it in the next frame.
    const std::string& state() const;
    /// The current state's duration in seconds.
    double StateLength() const;

    static void AdvanceAll(World& world);
    BOOST_DESCRIBE_CLASS(Animator, (Component), (controller, speed), (), ())

protected:
    void Enabled() override;
    void Disabled() override;
    void Destroyed() override;

private:
    struct Field {
        const AnimatedField* authored;
        AnimatedValue value;
        FloatCodec::Value restValue, from;  // as authored, and at the last state change
        std::vector<const Keyframes*> keys; // per state; null: uses the rest value
    };

    void Advance(double seconds);
    void Begin();
    Field& FieldOf(const AnimatedField& authored);
    void Enter(std::size_t state, double blend);
    const Transition* FindTransition() const;
    bool CanTransition(const Transition& transition) const;
    void Write();
    const std::pair<std::string, AnimatorState>& Current() const { return _activeController->states.begin()[_state]; }

    std::shared_ptr<const AnimatorController> _activeController;
    std::vector<Field> _fields; // animated by any state
    OrderedMap<std::string, float> _parameters;
    std::size_t _state = 0;
    double _time = 0, _blendElapsed = 0, _blendDuration = 0;
    std::unique_ptr<ClipPlayback> _clips; // of the state's animation
};

} // namespace Engine
