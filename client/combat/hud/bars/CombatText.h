#pragma once
#include "client/foundation/objects/GameObjectPool.h"
#include "engine/animation/tween/Tween.h"
#include "engine/ui/Graphic.h"

namespace Korvane::Client {

/// A pooled number or word that rises from a combatant and then returns to its pool.
class CombatText : public Component, public IPoolable {
public:
    /// The colour for the changes of one kind of ability node.
    struct CombatTextConfig {
        std::string Controller;
        Engine::Color Color;
        BOOST_DESCRIBE_CLASS(CombatTextConfig, (), (Controller, Color), (), ())
    };

    /// Restarts it at a position in its parent's space. It is invisible during the delay. A text without a controller
    /// is a word; it is white, and so is one whose controller has no colour.
    void Show(std::string text, vec3 position, float delay, std::string_view controller);
    void Hide() const { object().SetActive(false); }

    void OnPulledFromPool() override;
    BOOST_DESCRIBE_CLASS(CombatText, (Component), (), (),
                         (_heightOffset, _text, _numberSize, _wordSize, _startWithScale, _moveInAxisY, _scaleTime,
                          _moveTime, _animationCurveToScale, _animationCurveToTranslate, _combatTextConfigs))

private:
    void PlayAnimation(float delay);

    float _heightOffset = 0;
    Ref<Label> _text;
    float _numberSize = 80, _wordSize = 48;
    float _startWithScale = 1.5f, _moveInAxisY = 100, _scaleTime = 0.3f, _moveTime = 0.5f;
    Curve _animationCurveToScale{{{0, 0}, {1, 1}}}, _animationCurveToTranslate{{{0, 0}, {1, 1}}};
    std::vector<CombatTextConfig> _combatTextConfigs;
    Tween _sequence;
};

} // namespace Korvane::Client
