/*
 * Routes a click to the derived button's override and stores what that override will send.
 */
#include "tools/test_room/ui/buttons/TestRoomUIButton.h"

namespace Korvane::Tools {

void TestRoomUIButton::Created() {
    Listen(_button->Clicked, [this] { ButtonPressed(); });
}

void TestRoomAbilityButton::Setup(const Context& context, int index) {
    // "Hero_Slam" gives "Slam". Without a "_", `rfind` returns `npos`, and adding 1 wraps to 0, so
    // the whole label is kept.
    SetText(context.Label.substr(context.Label.rfind('_') + 1));
    _index = index;
    _duration = context.Data.Duration;
}

void TestRoomAnimationButton::Setup(const TestRoomData::AnimationData& animationData) {
    SetText(animationData.ButtonName);
    _triggerName = animationData.TriggerName;
}

} // namespace Korvane::Tools
