#pragma once
#include "engine/input/Pointer.h"

namespace Engine {
class Collider;
struct Timeline;
class TimelinePlayer;
} // namespace Engine

namespace Korvane::Client {
using namespace Engine;
class LabyrinthPathView;
class LabyrinthService;

/// A place that can be tapped, with the paths that leave it: a node on an island, or an island's pin on the map.
class LabyrinthNodeViewBase : public PointerHandler {
public:
    std::string TargetId; // the island that it belongs to
    Common::Event<> OnNodeClickCallback;

    void Construct(LabyrinthService& labyrinthService) { _labyrinthService = &labyrinthService; }

    void SetPaths(std::vector<Ref<LabyrinthPathView>> paths) { LabyrinthPathViews = std::move(paths); }
    void SetPathLocked();
    void PlayPathAnimationDotted();
    void PlayPathAnimationCompleted();

    bool Handles(PointerEventType type) const override { return type == PointerEventType::Click; }
    void OnPointer(PointerEventType, const PointerEvent&) override { Click(); }

    BOOST_DESCRIBE_CLASS(LabyrinthNodeViewBase, (PointerHandler), (), (),
                         (_collider, _playableDirector, _animationPopOut, _animationPopUp, _animationUnlock))

protected:
    void Created() override;
    virtual void OnIslandIdChange(const std::string& current) = 0;
    virtual void OnCameraMovementFinished() {}

    void SetTakesTaps(bool takesTaps);
    /// Raises `OnNodeClickCallback`, unless taps are off, the map is being dragged or an island is opening.
    void Click();
    void PlayAvailabilityAnimation(bool isAvailable);
    void HideAnimation() { PlayAnimation(_animationPopOut); }
    /// The callback runs when the timeline ends, unless another one has replaced it.
    void PlayAnimation(std::shared_ptr<const Timeline> timeline, std::function<void()> callback = {});

    LabyrinthService* _labyrinthService = nullptr;
    std::vector<Ref<LabyrinthPathView>> LabyrinthPathViews;
    Ref<Collider> _collider; // enabled while it takes taps
    Ref<TimelinePlayer> _playableDirector;
    std::shared_ptr<const Timeline> _animationPopOut, _animationPopUp, _animationUnlock;

private:
    std::function<void()> _onAnimationEnded;
};

} // namespace Korvane::Client
