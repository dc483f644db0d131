#include "client/widgets/indicators/StarsProgressBar.h"
#include "client/foundation/settings/ColorSettings.h"
#include "engine/frame/World.h"

namespace Korvane::Client {

void StarsProgressBar::Initialize(std::shared_ptr<const ColorSettings> colorSettings) {
    _colorSettings = colorSettings ? std::move(colorSettings) : ColorSettingsLoader().Load();
    RebuildLayout();
}

void StarsProgressBar::SetProgress(int stars) {
    if (!_colorSettings) Initialize();
    _progress = stars;
    for (int i = 0; i < std::ssize(_stars); ++i)
        _stars[i]->color = i < stars ? _colorSettings->Star.Active : _colorSettings->Star.Disabled;
}

void StarsProgressBar::CheckProgress() { _progress = std::clamp(_progress, 1, int(_stars.size())); }

void StarsProgressBar::PlayEffect() {
    CheckProgress();
    auto& star = _stars[_progress - 1]->object();
    _effect->object().SetWorldPosition(star.WorldPosition());
    _effect->Play();
    Start(Pop(star));
}

Routine StarsProgressBar::Pop(Ref<SceneObject> star) {
    for (float t = 0; t < 1;) {
        t = Clamp01(t + World::Get().deltaTime / _scaleDuration);
        star->scale = vec3(1 + _scaleEffect.At(t));
        co_await NextFrame();
    }
}

} // namespace Korvane::Client
