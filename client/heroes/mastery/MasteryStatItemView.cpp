/*
 * Builds a stat row of the mastery dialog. The factory instantiates the template and passes the
 * stat's name on as both the title and the key of the icon.
 */
#include "client/heroes/mastery/MasteryStatItemView.h"
#include "common/checks/Checks.h"
#include "engine/assets/DiContainerAdapter.h"
#include <fmt/format.h>

namespace Korvane::Client {

void MasteryStatItemView::SetValue(int value, int predictedResult) {
    _value->text = std::to_string(value);
    // A value of 120 with a prediction of 135 reads "120 +15", the gain in its own colour. Without
    // a gain, the value stands alone.
    if (value < predictedResult)
        _value->text += fmt::format(" <color=#{0}>+{1}</color>", _statChangeColor.ToHex(), predictedResult - value);
}

void MasteryStatItemView::SetIcon(const std::string& title) {
    // The title must match an entry of the sprite list exactly, including case and spaces.
    const auto found = std::ranges::find(_statSprites, title, &StatSprite::Stat);
    _icon->sprite = found == _statSprites.end() ? nullptr : found->Sprite;
}

IMasteryStatItemView& MasteryStatItemViewFactory::Create(SceneObject& parent, const std::string& stat, int value,
                                                         int predictedResult) const {
    VerifyNotEmpty(stat, "stat");
    auto& view = _diContainerAdapter.InstantiateTemplateResourceForComponent<MasteryStatItemView>(
        "Common/MasteryStatItem", parent);
    view.SetTitle(stat);
    view.SetIcon(stat);
    view.SetFadeEnabled(value != predictedResult);
    view.SetValue(value, predictedResult);
    return view;
}

} // namespace Korvane::Client
