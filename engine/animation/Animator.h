#pragma once
#include "engine/animation/AnimatorController.h"

namespace Engine {

class ClipRun;
class World;

/// Plays the animation of the state it is in, and goes from state to state as its controller says. A parameter that the
/// controller does not ask for changes nothing.
class Animator : public Component {
public:
    std::shared_ptr<const AnimatorController> controller;
    float speed = 1;

    Animator();
    ~Animator() override;

    /// Waits until a transition uses it.
    void SetTrigger(const std::string& name) { _parameters[name] = 1; }
    void ResetTrigger(const std::string& name) { _parameters[name] = 0; }
    void SetBool(const std::string& name, bool value) { _parameters[name] = value; }
    void SetInteger(const std::string& name, int value) { _parameters[name] = float(value); }
    void SetFloat(const std::string& name, float value) { _parameters[name] = value; }
    float GetFloat(const std::string& name) const;

    /// The state it is in: from the next frame on the one to which a trigger has led.
    const std::string& state() const;
    /// The seconds that this state takes.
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
        Numbers::Value rest, from;     // as authored, and when the state changed
        std::vector<const Keys*> keys; // of each state; none: it rests
    };

    void Advance(double seconds);
    void Begin();
    Field& FieldOf(const AnimatedField& authored);
    void Enter(std::size_t state, double blend);
    const Transition* FindWay() const;
    bool Open(const Transition& way) const;
    void Write();
    const std::pair<std::string, AnimatorState>& Current() const { return _played->states.begin()[_state]; }

    std::shared_ptr<const AnimatorController> _played;
    std::vector<Field> _fields; // that any of its states moves
    OrderedMap<std::string, float> _parameters;
    std::size_t _state = 0;
    double _time = 0, _blended = 0, _blend = 0;
    std::unique_ptr<ClipRun> _clips; // of the state's animation
};

} // namespace Engine
