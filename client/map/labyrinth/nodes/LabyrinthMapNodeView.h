#pragma once
#include "client/map/labyrinth/nodes/ILabyrinthMapNodeView.h"
#include "client/map/labyrinth/nodes/LabyrinthNodeViewBase.h"

namespace Engine {
class IDiContainerAdapter;
class Image;
class Label;
struct Sprite;
} // namespace Engine

namespace Korvane::Client {
class DungeonDailyLimitView;
class IUiService;
class LabyrinthMapNodePresenter;

struct LabyrinthMapNodeContext {
    std::string MapNodeId, IslandId;
};

/// A node on an island. It pops up when the camera has arrived on its island, then shows its stars and its roads.
class LabyrinthMapNodeView : public LabyrinthNodeViewBase, public ILabyrinthMapNodeView {
public:
    std::string MapNodeId;
    bool HasIconOverNode = false;

    void Construct(std::shared_ptr<LabyrinthMapNodePresenter> presenter, const LabyrinthMapNodeContext& context,
                   IDiContainerAdapter& diContainerAdapter, IUiService& uiService);
    /// Its place along the road, from 1. The last node is the boss's.
    void SetNumber(int number, bool isLast);

    void SetNodeAvailability(bool isAvailable) override;
    void SetDailyLimit(std::optional<int> value) override;
    void SetStar(int rating, bool isFirstTimeUnlocked) override;
    void SetFirstTimeUnlocked(bool isFirstTimeUnlocked) override { _isFirstTimeUnlocked = isFirstTimeUnlocked; }
    void ShowResetDailyLimitDialog() override;
    void ShowDungeonStoryDialog(const std::string& dungeonId) override;
    void ShowDungeonInfoDialog() override;
    void SetupHeroTokenIcon(const Model::Resource& token) override;
    void SetupGemIcon(const Model::Resource& currency) override;
    void SetupResourcesIcon(const Model::Resource& resource) override;

    BOOST_DESCRIBE_CLASS(LabyrinthMapNodeView, (LabyrinthNodeViewBase), (), (),
                         (_animationAvailable, _animationStar1, _animationStar2, _animationStar3,
                          _dungeonDailyLimitView, _lockedLook, _playableLook, _wonLook, _lockedDisc, _bossSprite,
                          _number, _itemParent, _bossItemPosition))

private:
    void Created() override;
    void Started() override;
    void Destroyed() override;
    void OnIslandIdChange(const std::string& current) override;
    void OnCameraMovementFinished() override;

    void ShowLook();
    void PlayStarRating();
    void PlayPathAnimation();
    void CreateItem(const char* path, const Model::Resource& resource);

    std::shared_ptr<const Timeline> _animationAvailable, _animationStar1, _animationStar2, _animationStar3;
    Ref<DungeonDailyLimitView> _dungeonDailyLimitView;
    Ref<SceneObject> _lockedLook, _playableLook, _wonLook; // the first covers the others until the node opens
    Ref<Image> _lockedDisc;
    std::shared_ptr<const Sprite> _bossSprite; // for the locked disc of the last node
    Ref<Label> _number;
    Ref<SceneObject> _itemParent;
    vec3 _bossItemPosition{0}; // of the last node's prize, clear of the boss behind it

    std::shared_ptr<LabyrinthMapNodePresenter> _presenter;
    IDiContainerAdapter* _diContainerAdapter = nullptr;
    IUiService* _uiService = nullptr;

    int _rating = LockedRating;
    bool _isAvailable = false, _isFirstTimeUnlocked = false;
    bool _isShown = false; // from its pop-up until the player leaves the island
};

} // namespace Korvane::Client
