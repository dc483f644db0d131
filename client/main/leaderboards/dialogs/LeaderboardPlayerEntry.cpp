/*
 * Fills one row of the leaderboard from an entry and its profile, and opens the contestant's
 * public profile on a tap. The texts and marks are set at once, while the avatar follows when its
 * sprite has loaded. The profile dialog gets the row's own texts and sprite, so it shows the same
 * values without another request.
 */
#include "client/main/leaderboards/dialogs/LeaderboardPlayerEntry.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/main/leaderboards/dialogs/LeaderboardPresenter.h"
#include "client/main/leaderboards/dialogs/LeaderboardPublicPlayerProfileDialog.h"
#include "client/presentation/heroes/IconLoaders.h"
#include <fmt/format.h>

namespace Korvane::Client {

void LeaderboardPlayerEntry::Construct(ICharacterIconLoader& characterIconLoader, IUiService& uiService) {
    _characterIconLoader = &characterIconLoader;
    _uiService = &uiService;
}

void LeaderboardPlayerEntry::Initialize(const CompositeLeaderboardEntry& compositeEntry, const std::string& playerGuild,
                                        bool buttonEnabled, const LeaderboardPresenter& leaderboardPresenter) {
    const auto& [entry, profile] = compositeEntry;
    _button->SetEnabled(buttonEnabled); // `interactable` would grey the row
    // The flag is captured by value, so a later tap doesn't need the presenter.
    if (buttonEnabled)
        Listen(_button->Clicked,
               [this, isRaidBoss = leaderboardPresenter.IsRaidBoss()] { OpenPublicProfile(isRaidBoss); });
    LoadAvatar(profile.AvatarResourceId);

    // A missing rank counts as 0, which prints "0." and matches no medal.
    const auto rank = std::int64_t(entry.Rank.value_or(0));
    _rankPositionText->text = fmt::format("{0}.", rank);
    // Medal `i` belongs to rank `i + 1`: rank 2 switches on `_medals[1]` and switches the others
    // off. A rank beyond the list shows none.
    for (int i = 0; i < std::ssize(_medals); ++i) _medals[i]->SetActive(rank == i + 1);
    _localPlayerMark->SetActive(leaderboardPresenter.IsLocalPlayer(entry.ContestantId));
    _playerName->text = profile.Name;
    _guildName->text = playerGuild;
    _playerScore->text = std::to_string(std::int64_t(entry.Score.value_or(0)));
}

Task<> LeaderboardPlayerEntry::LoadAvatar(std::string assetId) {
    std::shared_ptr<const Sprite> avatar;
    try {
        if (!assetId.empty()) avatar = co_await _characterIconLoader->LoadAsync(assetId);
    } catch (const NullReferenceException&) {
        // There is no bundle for that id.
    }
    // Serves both an empty id and a failed load. It can't move into the handler, where C++ forbids
    // `co_await`. Exceptions of other types aren't caught and end the task before this point.
    if (!avatar) avatar = co_await _characterIconLoader->LoadAsync(DefaultAvatar);
    _avatarImage->sprite = avatar;
}

void LeaderboardPlayerEntry::OpenPublicProfile(bool isRaidBoss) const {
    _uiService->CreateAndShow<LeaderboardPublicPlayerProfileDialog>(UiId::PublicPlayerProfileDialog)
        .Init(
            {.PlayerName = _playerName->text, .PlayerAvatar = _avatarImage->sprite, .PlayerScore = _playerScore->text},
            isRaidBoss);
}

} // namespace Korvane::Client
