#include "client/widgets/indicators/XpBar.h"
#include "engine/animation/tween/Tween.h"

namespace Korvane::Client {

void XpBar::SetPercentage(float percentage) {
    auto& content = *_content;
    KillTweens(content);
    Tween::Number(content, content.OffsetMax().x, -(1 - percentage) * _container->rect().size.x, 0.5,
                  [&content](float x) { content.SetOffsetMax({x, content.OffsetMax().y}); },
                  {.ease = Ease::OutQuart, .delay = 1});
}

} // namespace Korvane::Client
