#pragma once
#include "engine/ui/controls/Slider.h"

namespace Korvane::Client {
using namespace Engine;

/// A bar with a text on it: `parts/TokenBar`, or this on a `parts/ProgressBar`.
class DefaultProgressBar : public Component {
public:
    bool IsFilled() const { return _slider->value() == _slider->maximum; }
    /// Throws an ArgumentException for a value outside the slider's range.
    void SetProgress(float value);
    void SetFillImage(std::shared_ptr<const Sprite> sprite) { _fillImage->sprite = std::move(sprite); }
    void SetTextColor(const Color& color) { _text->color = color; }
    void SetText(std::string text) { _text->text = std::move(text); }

    /// Shows a hero's tokens towards the next star, or "MAX".
    void SetTokensPresentation(bool isMaxStarred, std::int64_t currentTokens, std::int64_t tokensNeeded);
    BOOST_DESCRIBE_CLASS(DefaultProgressBar, (Component), (), (), (_slider, _fillImage, _text))

private:
    Ref<Slider> _slider;
    Ref<Image> _fillImage;
    Ref<Label> _text;
};

} // namespace Korvane::Client
