#pragma once
#include "engine/ui/Graphic.h"
#include <optional>

namespace Korvane::Client {
using namespace Engine;

/// The badge that counts a node's plays left today.
class DungeonDailyLimitView : public Component {
public:
    /// Without a value the badge is hidden.
    void SetDailyLimit(std::optional<int> value);
    BOOST_DESCRIBE_CLASS(DungeonDailyLimitView, (Component), (), (),
                         (_dailyLimitObject, _dailyLimitText, _dailyLimitIcon, _hasAttemptsIcon, _hasAttemptsColor,
                          _noAttemptsIcon, _noAttemptsColor))

private:
    Ref<SceneObject> _dailyLimitObject;
    Ref<Label> _dailyLimitText;
    Ref<Image> _dailyLimitIcon;
    std::shared_ptr<const Sprite> _hasAttemptsIcon, _noAttemptsIcon;
    Color _hasAttemptsColor, _noAttemptsColor;
};

} // namespace Korvane::Client
