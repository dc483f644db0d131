/*
 * Keeps the player's header in step with the model. Initialize subscribes to profile, resource and
 * team changes and then draws everything once. Afterwards a profile or resource change redraws the
 * name, level and experience, while a team change reloads only the avatar. Terminate ends the
 * subscriptions.
 */
#include "client/main/profile/PlayerProfilePresenter.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/text/Presentation.h"
#include "client/presentation/heroes/IconLoaders.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "client/services/profile/Leveling.h"
#include "client/services/roster/TeamService.h"

namespace Korvane::Client {

void PlayerProfilePresenter::Construct(IPlayerProfileService& profile, const TeamService& teams,
                                       const CharacterAvatarIconLoader& avatars, ISignalBusAdapter& signalBus) {
    _playerProfileService = &profile;
    _teamService = &teams;
    _characterIconLoader = &avatars;
    _signalBus = &signalBus;
}

void PlayerProfilePresenter::Initialize() {
    _profileChanged =
        _playerProfileService->Model().PlayerProfile.Changed.Subscribe([this](auto&, auto&) { UpdateProfile(); });
    // The handler ignores which resource changed and redraws on any of these signals.
    _balanceChanged.emplace(*_signalBus, [this](const auto&) { UpdateProfile(); });
    if (const auto team = _teamService->GetPlayerTeam())
        _teamChanged = team->CharactersChanged.Subscribe([this](auto&, auto&) { UpdateAvatar(); });
    UpdateProfile();
    UpdateAvatar();
}

// Can run twice, once from the owning dialog and once from Destroyed, so each step must bear
// repetition.
void PlayerProfilePresenter::Terminate() {
    _profileChanged.End();
    _teamChanged.End();
    _balanceChanged.reset();
}

void PlayerProfilePresenter::UpdateProfile() {
    const auto& model = _playerProfileService->Model();
    _nameText->text = model.Player().Name;
    _levelText->text = ToPresentation(model.Player().Level);
    const auto [current, required] = _playerProfileService->Leveling().CalculateRelativeXPs(model);
    // With 30 of 120 points the bar gets 0.25. Without a required amount there is nothing to
    // measure against, so the bar is full and the text below is hidden. The cast makes this a
    // floating-point division.
    _xpBar->Set(required ? float(current) / *required : 1);
    if (!_xpText) return;
    _xpText->object().SetActive(required.has_value());
    if (required) _xpText->text = ToPresentation(current) + " / " + ToPresentation(*required) + " XP";
}

void PlayerProfilePresenter::UpdateAvatar() {
    // A slow load for the former hero must not finish later and replace the new hero's icon.
    _avatarLoading.Stop();
    const auto team = _teamService->GetPlayerTeam();
    if (team && !team->Characters().empty() && team->Characters().front()) {
        _avatarLoading = Start(LoadAvatar(team->Characters().front()->Blueprint->AssetId));
    } else {
        // Clears the image so that a former hero's portrait does not remain.
        _avatarImage->sprite = nullptr;
        Log::Instance().Error("[PlayerProfilePresenter] The player has no team with a hero for the avatar.");
    }
}

Routine PlayerProfilePresenter::LoadAvatar(std::string assetId) {
    _avatarImage->sprite = co_await _characterIconLoader->LoadAsync(assetId);
}

} // namespace Korvane::Client
