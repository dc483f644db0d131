#pragma once
#include "client/main/leaderboards/CompositeLeaderboardFactory.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {
using namespace Engine;
class ICharacterIconLoader;
class IUiService;
class LeaderboardPresenter;

/// One row of the leaderboard.
class LeaderboardPlayerEntry : public Component {
public:
    /// Also stands for a hero whom this version of the game doesn't know.
    static constexpr const char* DefaultAvatar = CompositeLeaderboardFactory::DefaultAvatarId;

    void Construct(ICharacterIconLoader& characterIconLoader, IUiService& uiService);
    /// Call it once. With `buttonEnabled` a tap opens the contestant's public profile.
    void Initialize(const CompositeLeaderboardEntry& compositeEntry, const std::string& playerGuild, bool buttonEnabled,
                    const LeaderboardPresenter& leaderboardPresenter);
    BOOST_DESCRIBE_CLASS(LeaderboardPlayerEntry, (Component), (), (),
                         (_rankPositionText, _playerName, _guildName, _playerScore, _avatarImage, _button, _medals,
                          _localPlayerMark))

private:
    Task<> LoadAvatar(std::string assetId);
    void OpenPublicProfile(bool isRaidBoss) const;

    ICharacterIconLoader* _characterIconLoader = nullptr;
    IUiService* _uiService = nullptr;
    Ref<Label> _rankPositionText, _playerName, _guildName, _playerScore;
    Ref<Image> _avatarImage;
    Ref<Button> _button;
    std::vector<Ref<SceneObject>> _medals; // for the first ranks, in their order
    Ref<SceneObject> _localPlayerMark;
};

} // namespace Korvane::Client
