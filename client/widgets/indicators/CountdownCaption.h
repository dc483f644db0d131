#pragma once
#include "engine/ui/Graphic.h"

namespace Korvane::Client {
using namespace Engine;

/// The words before a countdown in hours and minutes. In its last minute the countdown is empty, and other words stand
/// alone.
class CountdownCaption : public Component {
public:
    BOOST_DESCRIBE_CLASS(CountdownCaption, (Component), (), (), (_caption, _time, _text, _lastMinuteText))

private:
    void LateUpdated() override {
        const bool isLastMinute = _time->text.empty();
        _time->object().SetActive(!isLastMinute);
        _caption->text = isLastMinute ? _lastMinuteText : _text;
    }
    Ref<Label> _caption, _time;
    std::string _text, _lastMinuteText;
};

} // namespace Korvane::Client
