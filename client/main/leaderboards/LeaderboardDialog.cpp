/*
 * Shows the leaderboard as rows that are copied from a template, and opens the rewards and profile
 * dialogs from it. `Construct` supplies the services, then `InitializeInternal` sets up the
 * presenter, adapts the footer and timer to it and starts loading. The rows appear one by one, and
 * each loads its avatar separately, so a slow picture doesn't hold up the list.
 */
#include "client/main/leaderboards/LeaderboardDialog.h"
#include "client/foundation/screens/IUiService.h"
#include "client/heroes/assets/IconLoaders.h"
#include "client/main/leaderboards/LeaderboardRewardsDialog.h"
#include "common/errors/Finally.h"
#include "common/tasks/Waits.h"
#include <fmt/format.h>

namespace Korvane::Client {

void LeaderboardDialog::Construct(std::shared_ptr<LeaderboardPresenter> presenter,
                                  GlobalLeaderboardService& leaderboard, const CharacterAvatarIconLoader& avatars) {
    _presenter = std::move(presenter);
    _leaderboardService = &leaderboard;
    _avatars = &avatars;
}

void LeaderboardDialog::InitializeInternal() {
    RegisterCloseButton(*_closeLeaderboardButton);
    Listen(_rewardsButton->Clicked, [this] {
        auto& dialog = uiService().Create<LeaderboardRewardsDialog>(UiId::LeaderboardRewardDialog);
        dialog.Init(*_presenter);
        dialog.Show();
    });
    // Has to precede the queries below: the presenter knows of no rewards and no end time until it
    // is initialized.
    _presenter->Initialize();
    _footer->SetActive(_presenter->HasRewards());
    const auto endTime = _presenter->EventInstanceEndTime();
    _timerView->object().SetActive(endTime.has_value());
    if (endTime) _timerView->Initialize(*endTime);
    LoadLeaderboard();
}

Task<> LeaderboardDialog::LoadLeaderboard() {
    constexpr int EntryCount = 50;
    CompositeLeaderboard board;
    {
        // Runs on success and on an exception alike, so a failed request doesn't leave the spinner
        // turning. The reference is tested because the wait may outlast the spinner.
        const Finally loaded([this] {
            if (_spinnerRoot) _spinnerRoot->SetActive(false);
        });
        board = co_await _leaderboardService->GetLeaderboardAsync(0, EntryCount);
    }
    for (const auto& entry : board) {
        AddEntry(entry);
        co_await NextFrame();
    }
}

void LeaderboardDialog::AddEntry(const CompositeLeaderboardEntry& entry) {
    auto& row = *Copy(*_entryTemplate, _content).Get<LeaderboardPlayerEntry>();
    row.object().SetActive(true);
    // Ranks arrive as optional doubles: 3.0 becomes "3.", and a missing rank becomes "0.".
    row.rank->text = fmt::format("{0}.", std::int64_t(entry.Entry.Rank.value_or(0)));
    row.playerName->text = entry.PublicProfile.Name;
    row.score->text = std::to_string(std::int64_t(entry.Entry.Score.value_or(0)));
    LoadAvatar(row.avatar, entry.PublicProfile.AvatarResourceId);
    row.button->interactable = _presenter->HasRewards();
    Listen(row.button->Clicked, [this, &row] {
        auto& dialog = uiService().Create<LeaderboardPublicPlayerProfileDialog>(UiId::PublicPlayerProfileDialog);
        dialog.Init(row, _presenter->IsRaidBoss());
        dialog.Show();
    });
}

Task<> LeaderboardDialog::LoadAvatar(Ref<Image> image, std::string assetId) {
    constexpr const char* DefaultAvatar = "Bram";
    std::shared_ptr<const Sprite> avatar;
    try {
        if (!assetId.empty()) avatar = co_await _avatars->LoadAsync(assetId);
    } catch (const Common::Exception&) {
        // Another player's hero may be unknown to this version of the game.
    }
    // This stands after the handler because C++ allows no `co_await` inside a `catch` block. An
    // empty id and a failed load both end up here.
    if (!avatar) avatar = co_await _avatars->LoadAsync(DefaultAvatar);
    // The row may have gone while the picture was loading.
    if (image) image->sprite = avatar;
}

// Copies what the row shows at that moment, so the profile needs no request of its own and doesn't
// keep the row.
void LeaderboardPublicPlayerProfileDialog::Init(const LeaderboardPlayerEntry& entry, bool isRaidBoss) {
    RegisterCloseButton(*_closeDialogButton);
    _playerName->text = entry.playerName->text;
    _playerScore->text = entry.score->text;
    _playerAvatar->sprite = entry.avatar->sprite;
    _playerTeamTitle->text = isRaidBoss ? "Last Team Used" : "Current Team";
}

} // namespace Korvane::Client
