/*
 * Plays a figure's animations through a single timeline player and falls back to the idle loop
 * when that player reports a stop. A subclass that overrides `Created` must call this one too, or
 * nothing brings the idle back.
 */
#pragma once
#include "engine/animation/timeline/TimelinePlayer.h"

namespace Korvane::Client {
using namespace Engine;

/// Something on a node that idles in a loop and goes back to that after every other animation.
class LabyrinthFigureViewBase : public Component {
public:
    void PlayIdleAnimation() { PlayAnimation(_idleAnimation, TimelinePlayer::Wrap::Loop); }
    void PlayJumpAnimation() { PlayAnimation(_jumpAnimation, TimelinePlayer::Wrap::None); }
    BOOST_DESCRIBE_CLASS(LabyrinthFigureViewBase, (Component), (), (),
                         (_playableDirector, _idleAnimation, _jumpAnimation))

protected:
    void Created() override {
        Listen(_playableDirector->Stopped, [this](TimelinePlayer& player) {
            if (player.running()) PlayIdleAnimation();
        });
    }
    void PlayAnimation(std::shared_ptr<const Timeline> timeline, TimelinePlayer::Wrap wrap) {
        // The player keeps its wrap mode between calls, so a jump started after the idle would
        // loop unless the mode were set first.
        _playableDirector->wrap = wrap;
        _playableDirector->Play(std::move(timeline));
    }

private:
    Ref<TimelinePlayer> _playableDirector;
    std::shared_ptr<const Timeline> _idleAnimation, _jumpAnimation;
};

} // namespace Korvane::Client
