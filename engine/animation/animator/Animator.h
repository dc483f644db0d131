#pragma once
#include "engine/animation/animator/AnimatorController.h"

namespace Engine {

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

    /// Scales what a layer adds. Layer 0 is the controller's own states; all weights are 1 at first.
    void SetLayerWeight(std::size_t layer, float weight) { _layerWeights[layer] = weight; }
    float GetLayerWeight(std::size_t layer) const;

    /// Takes the transitions that are due and writes the pose now, instead of in the next animation step.
    void Evaluate();
    /// Returns to the first states at the next animation step. The parameters stay.
    void Restart() { _restarts = true; }

    /// The current state of a layer. A trigger changes it in the next frame.
    const std::string& state(std::size_t layer = 0) const;
    /// The duration of layer 0's current state, in seconds.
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
        FloatCodec::Value restValue; // as authored
        FloatCodec::Value sum{};     // of all layers, in this frame
    };
    struct Layer;

    void Advance(double seconds);
    void Begin();
    void AddLayer(const AnimatorController& states);
    std::size_t FieldIndex(const AnimatedField& authored);
    void AdvanceState(Layer& layer, double seconds);
    void Enter(Layer& layer, std::size_t state, double blend);
    const Transition* FindTransition(const Layer& layer) const;
    void Write();

    std::shared_ptr<const AnimatorController> _activeController; // owns what the layers point at
    bool _restarts = false;
    std::vector<Field> _fields; // animated by any state of any layer
    std::vector<Layer> _layers;
    OrderedMap<std::string, float> _parameters;
    OrderedMap<std::size_t, float> _layerWeights;
};

} // namespace Engine
