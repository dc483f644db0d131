#pragma once
#include "client/map/labyrinth/nodes/LabyrinthNodeViewBase.h"

namespace Engine {
class BoxCollider;
class Button;
} // namespace Engine

namespace Korvane::Client {
class LabyrinthIslandBannerView;
struct LabyrinthIslandContent;
class LabyrinthIslandNodePresenter;
class TextMessageFactory;

/// An island's pin on the map. It is hidden on its own island and during an unlock sequence.
class LabyrinthIslandNodeView : public LabyrinthNodeViewBase {
public:
    void Construct(std::shared_ptr<LabyrinthIslandNodePresenter> presenter, const std::string& islandId,
                   TextMessageFactory& textMessages);

    void SetNodeAvailability(bool isAvailable);
    void SetProgress(int completed, int max);
    void SetNew();

    BOOST_DESCRIBE_CLASS(LabyrinthIslandNodeView, (LabyrinthNodeViewBase), (), (),
                         (_bannerView, _nodeBoxCollider, _travelButton, _arenaButton, _raidBossButton, _clouds))

private:
    void Created() override;
    void Started() override;
    void OnIslandIdChange(const std::string& current) override;
    void OnIslandSceneLoad(const LabyrinthIslandContent& content);
    void VerifyIfCanShow();
    void ShowComingSoonMessage(const Button& button) const;

    Ref<LabyrinthIslandBannerView> _bannerView;
    Ref<BoxCollider> _nodeBoxCollider;
    Ref<Button> _travelButton, _arenaButton, _raidBossButton;
    Ref<SceneObject> _clouds; // over the island until it is loaded

    std::shared_ptr<LabyrinthIslandNodePresenter> _presenter;
    TextMessageFactory* _textMessages = nullptr;
};

} // namespace Korvane::Client
