#pragma once
#include <optional>
#include <string>

namespace Korvane::Model {
struct Resource;
}

namespace Korvane::Client {

/// What a node's presenter sees of its view.
class ILabyrinthMapNodeView {
public:
    static constexpr int LockedRating = -1;

    virtual ~ILabyrinthMapNodeView() = default;

    virtual void SetNodeAvailability(bool isAvailable) = 0;
    /// The plays left today; none hides the badge.
    virtual void SetDailyLimit(std::optional<int> value) = 0;
    /// These two take effect when the node next pops up.
    virtual void SetStar(int rating, bool isFirstTimeUnlocked) = 0;
    virtual void SetFirstTimeUnlocked(bool isFirstTimeUnlocked) = 0;

    virtual void ShowResetDailyLimitDialog() = 0;
    virtual void ShowDungeonStoryDialog(const std::string& dungeonId) = 0;
    virtual void ShowDungeonInfoDialog() = 0;

    virtual void SetupHeroTokenIcon(const Model::Resource& token) = 0;
    virtual void SetupGemIcon(const Model::Resource& currency) = 0;
    virtual void SetupResourcesIcon(const Model::Resource& resource) = 0;
};

} // namespace Korvane::Client
