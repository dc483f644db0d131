#pragma once
#include "client/map/labyrinth/items/LabyrinthFigureViewBase.h"

namespace Korvane::Client {

/// The hero who stands on the node that was played last.
class LabyrinthPlayerAvatarView : public LabyrinthFigureViewBase {
public:
    void Show() {
        object().SetActive(true);
        PlayIdleAnimation();
    }
    void Hide() { object().SetActive(false); }
    void PlayTapAnimation() { PlayAnimation(_tapAnimation, TimelinePlayer::Wrap::None); }
    BOOST_DESCRIBE_CLASS(LabyrinthPlayerAvatarView, (LabyrinthFigureViewBase), (), (), (_tapAnimation))

private:
    std::shared_ptr<const Timeline> _tapAnimation;
};

} // namespace Korvane::Client
