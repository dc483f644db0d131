/*
 * Show places the object, fills in the label and starts an animation whose last step returns the
 * object to its pool. The object itself holds the place over the combatant, while the label's own
 * object is scaled, raised and faded. Taking one from the pool just blanks it, so nothing appears
 * until Show is called.
 */
#include "client/combat/hud/bars/CombatText.h"
#include <boost/algorithm/string/classification.hpp>

namespace Korvane::Client {

/// "AttackUp" becomes "Attack Up".
static std::string SeparateWords(std::string text) {
    // After an insertion the capital is preceded by a space, so it is not split again. A run of
    // capitals stays together: "HPUp" is unchanged.
    for (std::size_t i = 1; i < text.size(); ++i)
        if (boost::is_lower()(text[i - 1]) && boost::is_upper()(text[i])) text.insert(i, " ");
    return text;
}

void CombatText::OnPulledFromPool() {
    _text->object().SetActive(false);
    _text->text.clear();
}

void CombatText::Show(std::string text, vec3 position, float delay, std::string_view controller) {
    // A sequence still running would return the object to its pool in the middle of the new text.
    _sequence.Kill();
    object().SetLocalPosition(position + vec3(0, _heightOffset, 0));
    const auto config = std::ranges::find(_combatTextConfigs, controller, &CombatTextConfig::Controller);
    const Color color = config == _combatTextConfigs.end() ? Color() : config->Color;
    _text->text = SeparateWords(std::move(text));
    _text->size = controller.empty() ? _wordSize : _numberSize;
    _text->color = Lerp(color, Color(), 0.55f);
    _text->bottomColor = color;
    PlayAnimation(delay);
}

void CombatText::PlayAnimation(float delay) {
    auto& label = _text->object();
    // The last run left the label raised and transparent.
    label.position = vec3(0);
    label.scale = vec3(_startWithScale);
    label.alpha = 1;
    label.SetActive(delay <= 0); // a hit's number appears in the frame of the hit
    _sequence =
        Sequence()
            .Wait(delay)
            .Then({label, [&label] { label.SetActive(true); }})
            .Then(Interpolator::To(label, &Transform::scale, vec3(1)), _scaleTime, {.ease = _animationCurveToScale})
            .Then(Interpolator::To(label, SubField{&Transform::position, &vec3::y}, _moveInAxisY), _moveTime,
                  {.ease = _animationCurveToTranslate})
            .With(Interpolator::To(label, &SceneObject::alpha, 0), _moveTime, {.ease = Ease::InExpo})
            .Play({*this, [this] { ReturnToPool(*this); }});
}

} // namespace Korvane::Client
