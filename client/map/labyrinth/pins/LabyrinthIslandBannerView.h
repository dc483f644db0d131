/*
 * Two independent switches share this banner: the lock state picks which of two objects is active,
 * while Show and Hide turn the whole banner on or off and leave that choice as it was.
 */
#pragma once
#include "engine/ui/Graphic.h"

namespace Korvane::Client {
using namespace Engine;

/// The banner of an island's pin: a padlock, or the stars won there.
class LabyrinthIslandBannerView : public Component {
public:
    void SetLocked() { SetState(false); }
    void SetAvailable() { SetState(true); }
    // Written as completed/max, so 5 of 15 reads 5/15.
    void SetProgress(int completed, int max);
    void SetNew();
    void Show() { object().SetActive(true); }
    void Hide() { object().SetActive(false); }

    BOOST_DESCRIBE_CLASS(LabyrinthIslandBannerView, (Component), (), (),
                         (_lockedGameObject, _availableGameObject, _progressLabel, _progressColor, _newColor))

private:
    void SetState(bool isAvailable);

    Ref<SceneObject> _lockedGameObject, _availableGameObject;
    Ref<Label> _progressLabel;
    Color _progressColor, _newColor{1, 0.92f, 0.016f};
};

} // namespace Korvane::Client
